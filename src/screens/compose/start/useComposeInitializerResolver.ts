import { useEffect, useMemo, useState } from 'react';
import { catchError, defaultIfEmpty, EMPTY, filter, map, type Observable, of, switchMap, tap } from 'rxjs';
import { AssetManagerApiService } from '@/api/assetManagerServices';
import { FeedSourceApiService } from '@/api/feedServices';
import { useApiContainer } from '@/api/http/ApiContainerProvider';
import { ProjectApiService } from '@/api/projectServices';
import { CalendarEventApiService, ComposePostApiService, PublishPostApiService } from '@/api/publishServices';
import { drafts } from '@/core/drafts/drafts';
import { useRoute } from '@/core/hooks/page';
import { useLogger } from '@/core/logger/logger';
import type { ComposeInitializerValue as ResolvedValue } from '@/shared/compose/initialForm';
import { type ComposeRouteParams, composeInitializerResolve } from '@/shared/compose/initializer';
import { composeDraftSources } from '@/shared/compose/storedDrafts';
import { entityOf } from '@/store/core/entityAdapter';
import { useAppSelector, useAppStore } from '@/store/core/hooks';
import { profileGroupsSelectors } from '@/store/workspace/profileGroups/slice';
import { profilesSelectors } from '@/store/workspace/profiles/slice';
import { spacePrefsActions } from '@/store/workspace/spacePrefs/actions';
import { spacePrefsSelectors } from '@/store/workspace/spacePrefs/slice';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import type { PostServices } from '../sending/createPosts';
import { type EditPlace, findEditPlace, findUnsentDrafts, orKeptPost } from '../sending/unsentDrafts';
import { usePostServices } from '../sending/usePostServices';
import { createGetBoardProfiles } from './boardChannels';

/**
 * What the composer starts from. The mode is the one that produced the value: a post that is gone leaves the draft.
 * `unsaved`: what the member had changed of a stored post, or of a copy of it, when the app ended.
 */
export type ComposeInitializerValue = { type: 'post' } & EditPlace & ResolvedValue;

const NEW_POST: ComposeRouteParams = { mode: 'composeValueV2' };

/** A post that refers to nothing. As a draft it would replace the one that waits. */
export const BLANK: ComposeInitializerValue = { type: 'post', mode: 'tweetLink', value: null };

const isOfStoredPost = <Value extends { mode: string }>(
  value: Value,
): value is Extract<Value, { mode: 'postId' | 'duplicatePost' }> =>
  value.mode === 'postId' || value.mode === 'duplicatePost';

const withUnsavedEdit = (
  services: PostServices,
  spaceId: string,
  resolved: ResolvedValue,
  route: ComposeRouteParams,
): Observable<ResolvedValue & EditPlace> =>
  isOfStoredPost(resolved) && isOfStoredPost(route)
    ? findEditPlace(services, spaceId, resolved, route.editId)
    : of(resolved);

/** Channels play a part in these only when the member opens the composer from a board, a day or another post. */
const NEEDS_NO_CHANNELS: readonly string[] = ['postId', 'duplicatePost', 'composeValueV2', 'composeValueV1'];

const useServices = () => {
  const container = useApiContainer();
  return useMemo(
    () => ({
      assetManagerApi: container.get(AssetManagerApiService),
      publishPostApi: container.get(PublishPostApiService),
      composePostApi: container.get(ComposePostApiService),
      feedApi: container.get(FeedSourceApiService),
      calendarEventApi: container.get(CalendarEventApiService),
      projectApi: container.get(ProjectApiService),
    }),
    [container],
  );
};

/** How the composer was opened; later changes of the route say nothing new. */
export const useComposeRoute = (): ComposeRouteParams => {
  const params = useRoute().params as Partial<ComposeRouteParams> | undefined;
  const [route] = useState(() => (params?.mode ? (params as ComposeRouteParams) : NEW_POST));
  return route;
};

/** Resolves what the composer starts from; absent until that is known. `orElse`: where the route leads to nothing. */
export const useComposeInitializerResolver = (
  orElse?: ComposeInitializerValue,
): ComposeInitializerValue | undefined => {
  const route = useComposeRoute();
  const store = useAppStore();
  const logger = useLogger();
  const postServices = usePostServices();
  const services = useServices();
  const currentSpaceId = useAppSelector(spacesSelectors.currentItemId);
  // What is written here belongs to the space in which it was begun.
  const [spaceId, setSpaceId] = useState(currentSpaceId);
  if (!spaceId && currentSpaceId) setSpaceId(currentSpaceId);
  const channels = useAppSelector(profilesSelectors.active);
  const groups = useAppSelector(profileGroupsSelectors.all);
  const isSettled = NEEDS_NO_CHANNELS.includes(route.mode);
  const offered = useMemo(
    () => (isSettled ? undefined : { channels, groups }),
    [channels, groups, isSettled],
  );
  const [resolved, setResolved] = useState<ComposeInitializerValue>();

  useEffect(() => {
    if (!spaceId) return;
    const { projectApi, publishPostApi, ...api } = services;
    const fetchItem: typeof publishPostApi.fetchItem = (postId, options) => {
      const post$ = publishPostApi.fetchItem(postId, options);
      return isOfStoredPost(route) ? post$.pipe(orKeptPost(route)) : post$;
    };
    const readStored = () => entityOf(spacePrefsSelectors.entities(store.getState()), spaceId);
    const outbox = drafts.outboxOf(`${spaceId}/composeValueV2`);
    const resolving = findUnsentDrafts(postServices, outbox, spaceId, readStored)
      .pipe(
        tap(({ composeValueV2 }) => {
          if (composeValueV2 === readStored()?.composeValueV2) return;
          store.dispatch(spacePrefsActions.updateComposeValue({ spaceId, data: { composeValueV2 } }));
        }),
        switchMap(
          (unsent) =>
            composeInitializerResolve({
              ...composeDraftSources(unsent),
              spaceId$: of(spaceId),
              socialProfiles$: of(offered?.channels ?? []),
              sanitizedRouteParams: route,
              getBoardProfiles: createGetBoardProfiles(
                projectApi,
                offered?.channels ?? [],
                offered?.groups ?? [],
              ),
              api: { ...api, publishPostApi: { fetchItem } },
            }) ?? EMPTY,
        ),
        filter(Boolean),
        switchMap((value) => withUnsavedEdit(postServices, spaceId, value, route)),
        catchError((error) => {
          logger.error('Nothing to start a post from', error);
          return EMPTY;
        }),
        map((value): ComposeInitializerValue => ({ type: 'post', ...value })),
        defaultIfEmpty(orElse),
      )
      .subscribe(setResolved);
    return () => resolving.unsubscribe();
  }, [logger, offered, orElse, postServices, route, services, spaceId, store]);

  return resolved;
};
