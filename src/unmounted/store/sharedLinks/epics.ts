import { filter, map, mergeMap, type Observable, withLatestFrom } from 'rxjs';
import type { SharedLinksApiService } from '@/api/sharedLinkServices';
import type { SharedLinkType } from '@/shared/records/sharedLink';
import type { ActionOf, EntityId, RequestCreator, StoreAction } from '@/store/core/actions';
import { whenSpaceEnds } from '@/store/core/lifetimes';
import { type Action$, isOfType } from '@/store/core/operators';
import { changesRecord, read, readEach, writeEach } from '@/store/core/requests';
import { succeedWithCreator } from '@/store/workspace/createdBys/creators';
import { sharedLinksActions } from './actions';
import type { SharedLinksState } from './reducer';
import { type StoredSharedLink, sharedLinksUtils } from './sharedLinksUtils';

const {
  createReportItem,
  deleteItem,
  fetchActiveSpaceItems,
  fetchChannelManageItems,
  fetchPostGroupItems,
  fetchPostItems,
  fetchProjectItems,
  fetchPublishCalendarItems,
  fetchReportItems,
  fetchSpaceItems,
  stateLoaded,
  stateLoading,
  updateItem,
} = sharedLinksActions;

type LinksApi = SharedLinksApiService;
type Owner = Parameters<LinksApi['fetch']>[0];

/** The epic that reads the links to one record, or of one kind, each time it is asked. */
const readLinks =
  <Answer>(
    request: RequestCreator<Answer, EntityId>,
    toOwner: (id: EntityId) => Owner,
    toAnswer: (items: StoredSharedLink[], id: EntityId) => Answer,
  ) =>
  (action$: Action$, linksApi: LinksApi): Observable<StoreAction> =>
    readEach(action$, request, ({ payload: id }) => linksApi.fetch(toOwner(id)), {
      until: whenSpaceEnds(action$),
      loading: stateLoading,
      results: (links, succeed, { payload: id }) => {
        const { createdBysAction, entities } = sharedLinksUtils.normalizeSharedLinksList(links);
        return [createdBysAction, succeed(toAnswer(entities, id) as never)];
      },
    });

/** The type of a link tells what it leads to. */
const ownerOf = ({
  type,
  reportId = '',
  projectId = '',
  postId = '',
  postGroupId = '',
  spaceId = '',
}: ActionOf<typeof createReportItem>['payload']): Owner => {
  const owners: Record<SharedLinkType, Owner> = {
    reportDashboard: { reportId },
    project: { projectId },
    publishPost: { postId },
    postGroup: { postGroupId },
    publishCalendar: { publishCalendarId: spaceId },
    channelManage: { channelManageId: spaceId },
  };
  return owners[type] ?? owners.channelManage;
};

export const sharedLinksEpics = {
  fetchReportItems: readLinks(
    fetchReportItems,
    (reportId) => ({ reportId }),
    (items, reportId) => ({ items, reportId }),
  ),
  fetchProjectItems: readLinks(
    fetchProjectItems,
    (projectId) => ({ projectId }),
    (items, projectId) => ({ items, projectId }),
  ),
  fetchPublishCalendarItems: readLinks(
    fetchPublishCalendarItems,
    (publishCalendarId) => ({ publishCalendarId }),
    (items) => items,
  ),
  fetchPostItems: readLinks(
    fetchPostItems,
    (postId) => ({ postId }),
    (items, postId) => ({ items, postId }),
  ),
  fetchPostGroupItems: readLinks(
    fetchPostGroupItems,
    (postGroupId) => ({ postGroupId }),
    (items, postGroupId) => ({ items, postGroupId }),
  ),
  fetchChannelManageItems: readLinks(
    fetchChannelManageItems,
    (channelManageId) => ({ channelManageId }),
    (items) => items,
  ),

  createReportItem: (action$: Action$, linksApi: LinksApi) =>
    writeEach(
      action$,
      createReportItem,
      ({ payload }) => linksApi.create(ownerOf(payload), payload.sharedLink),
      { until: whenSpaceEnds(action$), results: succeedWithCreator },
    ),

  updateItem: (action$: Action$, linksApi: LinksApi) =>
    writeEach(
      action$,
      updateItem,
      ({ payload: { id, updates } }) => linksApi.patch(id, updates).pipe(changesRecord(id)),
      {
        until: whenSpaceEnds(action$),
        results: succeedWithCreator,
      },
    ),

  deleteItem: (action$: Action$, linksApi: LinksApi) =>
    writeEach(action$, deleteItem, ({ payload: id }) => linksApi.delete(id), {
      until: whenSpaceEnds(action$),
      results: (_answer, succeed, { payload: id }) => [succeed(id)],
    }),

  fetchActiveSpaceItems: (action$: Action$, spaceId$: Observable<EntityId | undefined>) =>
    action$.pipe(
      isOfType(fetchActiveSpaceItems),
      withLatestFrom(spaceId$),
      map(([trigger, spaceId]) => (spaceId ? fetchSpaceItems(spaceId, trigger) : undefined)),
      filter((action) => action !== undefined),
    ),

  fetchSpaceItems: (action$: Action$, state$: Observable<SharedLinksState>, linksApi: LinksApi) =>
    action$.pipe(
      isOfType(fetchSpaceItems),
      withLatestFrom(state$),
      filter(([, { loaded, loading }]) => !loaded && !loading),
      // Side by side: the reads of single owners say that nothing loads any more while this one still runs.
      mergeMap(([action]) =>
        read(action$, fetchSpaceItems, ({ payload: spaceId }) => linksApi.fetchAllForSpace({ spaceId }), {
          until: whenSpaceEnds(action$),
          loading: stateLoading,
          results: (links, succeed) => {
            const { createdBysAction, entities } = sharedLinksUtils.normalizeSharedLinksList(links);
            return [createdBysAction, succeed(entities), stateLoaded(true)];
          },
        })(action),
      ),
    ),
};
