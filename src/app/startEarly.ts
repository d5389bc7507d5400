import { AppState, Platform } from 'react-native';
import { firstValueFrom, type Observable } from 'rxjs';
import { EngageFolderApiService } from '@/api/engageServices';
import type { Injector } from '@/api/http/AbstractModelApiService';
import { ApiConfig } from '@/api/http/ApiConfig';
import { buildApiHeaders } from '@/api/http/apiHeaders';
import { createEarlyServices } from '@/api/http/earlyServices';
import { MobileApiService } from '@/api/http/MobileApiService';
import { NavFolderApiService } from '@/api/spaceServices';
import { readTokenEarly, SIGNED_OUT } from '@/core/auth/keychain';
import { AppConfig } from '@/core/config/AppConfig';
import { getLocale } from '@/core/hooks/useLocale';
import { AsyncStorage } from '@/core/storage/asyncStorage';
import {
  firstEngageDateRange,
  INBOX_CONVERSATIONS_DEFAULT_QUERY,
  inboxConversationsApiQuery,
} from '@/shared/utils/inboxQueries';

/** Without an answer there is nothing to go on with, and the page that needs it asks again. */
const answerTo = <T>(answer$: Observable<T>) => firstValueFrom(answer$).catch(() => undefined);

/** The first rows that a member sees stand in the first folder of their inbox. */
const askForInbox = async (services: Injector, spaceId: string) => {
  const folders = await answerTo(new NavFolderApiService(services).fetchNavFolders(spaceId, 'engage'));
  const first = folders?.flatMap(({ items }) => items ?? []).at(0);
  if (!first) return;
  const listing = inboxConversationsApiQuery(INBOX_CONVERSATIONS_DEFAULT_QUERY, firstEngageDateRange());
  await answerTo(new EngageFolderApiService(services).conversations(spaceId, first.id, listing));
};

/** Reads the stored session, and asks the service in its name, while the screens are still being put together. */
export const startEarly = async () => {
  // A push message can start the app with nobody looking. An iPhone runs none of it before there is a window, which it
  // still counts as being in the background.
  if (Platform.OS !== 'ios' && AppState.currentState === 'background') return;
  const accessToken = await readTokenEarly().catch(() => undefined);
  if (!accessToken || accessToken === SIGNED_OUT) return;
  const { BASE_DOMAIN: baseDomain, API_PREFIX: apiPrefix } = AppConfig;
  const { languageTag } = getLocale();
  const services = createEarlyServices(new ApiConfig(baseDomain, apiPrefix), (url) =>
    buildApiHeaders(url, { baseDomain, languageTag, accessToken }),
  );
  const api = services.get(MobileApiService);

  // What the first page of a signed-in member cannot do without.
  void answerTo(api.get('/v1/me'));
  void answerTo(api.get('/v1/spaces'));
  const stored = await answerTo(AsyncStorage.getItem<{ currentItemId?: string }>('spaces'));
  if (stored?.currentItemId) await askForInbox(services, stored.currentItemId);
};
