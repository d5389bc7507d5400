import { AppState } from 'react-native';
import { firstValueFrom } from 'rxjs';
import { ApiConfig } from '@/api/http/ApiConfig';
import { AxiosApiService } from '@/api/http/AxiosApiService';
import { buildApiHeaders } from '@/api/http/apiHeaders';
import { readEarly } from '@/api/http/httpClient';
import { MobileApiService } from '@/api/http/MobileApiService';
import { readTokenEarly, SIGNED_OUT } from '@/core/auth/keychain';
import { AppConfig } from '@/core/config/AppConfig';
import { getLocale } from '@/core/hooks/useLocale';
import { AsyncStorage } from '@/core/storage/asyncStorage';

/** What the first page of a signed-in member cannot do without. */
const FIRST_READS = ['/v1/me', '/v1/spaces'];

/** Reads the stored session, and asks the service in its name, while the screens are still being put together. */
export const startEarly = async () => {
  // A push message can start the app with nobody looking.
  if (AppState.currentState === 'background') return;
  const accessToken = await readTokenEarly().catch(() => undefined);
  if (!accessToken || accessToken === SIGNED_OUT) return;
  const { BASE_DOMAIN: baseDomain, API_PREFIX: apiPrefix } = AppConfig;
  const api = new MobileApiService(new ApiConfig(baseDomain, apiPrefix), new AxiosApiService());
  const { languageTag } = getLocale();
  const ask = (path: string) => {
    const url = api.getUrl(path);
    readEarly(url, buildApiHeaders(url, { baseDomain, languageTag, accessToken }));
  };
  FIRST_READS.forEach(ask);
  // The first list stands in a folder: where the member was last, the folders come beside the spaces, not after them.
  const spaces = await firstValueFrom(AsyncStorage.getItem<{ currentItemId?: string }>('spaces')).catch(
    () => undefined,
  );
  if (spaces?.currentItemId) ask(`/v1/spaces/${encodeURIComponent(spaces.currentItemId)}/nav_folders/engage`);
};
