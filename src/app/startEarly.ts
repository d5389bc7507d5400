import { AppState } from 'react-native';
import { ApiConfig } from '@/api/http/ApiConfig';
import { AxiosApiService } from '@/api/http/AxiosApiService';
import { buildApiHeaders } from '@/api/http/apiHeaders';
import { readEarly } from '@/api/http/httpClient';
import { MobileApiService } from '@/api/http/MobileApiService';
import { readTokenEarly, SIGNED_OUT } from '@/core/auth/keychain';
import { AppConfig } from '@/core/config/AppConfig';
import { getLocale } from '@/core/hooks/useLocale';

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
  for (const path of FIRST_READS) {
    const url = api.getUrl(path);
    readEarly(url, buildApiHeaders(url, { baseDomain, languageTag, accessToken }));
  }
};
