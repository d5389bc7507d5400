import { NEVER, type Observable, switchMap } from 'rxjs';
import type { ProjectApiService, ProjectStatusUpdateApiService } from '@/api/projectServices';
import type { ReportWidgetApiService } from '@/api/reportServices';
import { DATE_FORMAT, dayjs } from '@/shared/utils/dayjs';
import { metaToPaging } from '@/shared/utils/paging';
import { isSectionListingEnd } from '@/shared/utils/sectionListings';
import { type Action$, isOfType, switchMapByKey } from '@/store/core/operators';
import { read, whenSpaceEnds, whileLoading } from '@/store/core/requests';
import { conversationsUtils } from '@/store/engage/conversations/conversationsUtils';
import { plannerPostsActions } from '@/store/publish/plannerPosts/actions';
import { plannerPostsUtils } from '@/store/publish/plannerPosts/plannerPostsUtils';
import { reportWidgetsActions } from '@/unmounted/store/reportWidgets/actions';
import { statusUpdatesActions } from '@/unmounted/store/statusUpdates/actions';
import { statusUpdatesSectionFetch } from '@/unmounted/store/statusUpdates/statusUpdatesSectionFetch';
import { projectSectionsActions } from './actions';
import { assetSectionEpics } from './assetSectionEpics';
import { engageInboxSectionEntity } from './sectionEntities';
import { threadEpics } from './threadEpics';

const {
  fetchSectionConversations,
  fetchSectionPosts,
  fetchSectionWidgets,
  fetchStatusUpdates,
  stateLoaded,
  stateLoading,
} = projectSectionsActions;

type SectionLoaded = (sectionId: string) => Observable<boolean>;

const idsOf = (records: readonly { id: string }[]) => records.map(({ id }) => id);

const toDay = (date: string) => dayjs(date).format(DATE_FORMAT);

export const projectSectionsEpics = {
  invalidateOnAssetMove: assetSectionEpics.invalidateOnAssetMove,
  fetchSectionAssets: assetSectionEpics.fetchSectionAssets,

  /** The latest request of a section wins. */
  fetchSectionConversations: (action$: Action$, projectApi: ProjectApiService) =>
    action$.pipe(
      isOfType(fetchSectionConversations),
      switchMapByKey(
        ({ payload }) => payload.sectionId,
        read(
          fetchSectionConversations,
          ({ payload: { sectionId, query, limit, after } }) =>
            projectApi.getSectionConversations(sectionId, { ...query, limit, ...(after && { after }) }),
          {
            until: whenSpaceEnds(action$),
            results: ({ data, meta }, succeed, { payload }) => [
              ...conversationsUtils.upsertConversations(data),
              succeed(
                engageInboxSectionEntity(payload, {
                  conversationIds: idsOf(data),
                  count: meta?.count ?? 0,
                  query: payload.query,
                  cursor: metaToPaging(meta).cursor,
                  exhausted: isSectionListingEnd(data.length, payload.limit),
                }),
              ),
            ],
          },
        ),
      ),
    ),

  readSectionConversation: threadEpics.readSectionConversation,
  fetchSectionConversationMessages: threadEpics.fetchSectionConversationMessages,
  syncSectionThread: threadEpics.syncSectionThread,
  syncSectionThreadMessages: threadEpics.syncSectionThreadMessages,
  refreshSectionConversation: threadEpics.refreshSectionConversation,

  /** The latest request wins, whatever its section: only one is shown. */
  fetchSectionPosts: (
    action$: Action$,
    projectApi: ProjectApiService,
    mediasEnd$: Observable<unknown> = NEVER,
  ) => {
    const readPosts = read(
      fetchSectionPosts,
      ({ payload: { sectionId, startDate, endDate, timezone } }) =>
        projectApi.getSectionPosts(sectionId, {
          startDate: toDay(startDate),
          endDate: toDay(endDate),
          timezone,
        }),
      {
        results: (posts, succeed, { payload: { sectionId, projectId, type } }) => {
          const { mediasAction, entities } = plannerPostsUtils.extractMediasActionForPosts(posts);
          return [
            mediasAction ?? undefined,
            plannerPostsActions.upsertMany(entities),
            succeed({ id: sectionId, projectId, type, entityIds: idsOf(posts) }),
            stateLoaded(true),
          ];
        },
      },
    );
    return action$.pipe(
      isOfType(fetchSectionPosts),
      switchMap((action) =>
        whileLoading(stateLoading, readPosts(action), {
          cutShort$: mediasEnd$,
          until: whenSpaceEnds(action$),
        }),
      ),
    );
  },

  fetchSectionWidgets: (action$: Action$, widgetApi: ReportWidgetApiService, sectionLoaded: SectionLoaded) =>
    action$.pipe(
      isOfType(fetchSectionWidgets),
      statusUpdatesSectionFetch({
        sectionLoaded,
        fetch: (sectionId) => widgetApi.getWidgets(sectionId),
        toSuccessActions: (request, widgets) => {
          const { sectionId: id, projectId } = request.payload;
          return [
            reportWidgetsActions.upsertMany(widgets),
            fetchSectionWidgets.success(
              { id, projectId, type: 'reportDashboard', entityIds: idsOf(widgets) },
              request,
            ),
          ];
        },
        toFailAction: (request, error) => fetchSectionWidgets.fail(error, request),
        stateLoading,
        stateLoaded,
        until: whenSpaceEnds(action$),
      }),
    ),

  fetchStatusUpdates: (
    action$: Action$,
    updateApi: ProjectStatusUpdateApiService,
    sectionLoaded: SectionLoaded,
  ) =>
    action$.pipe(
      isOfType(fetchStatusUpdates),
      statusUpdatesSectionFetch({
        sectionLoaded,
        fetch: (sectionId) => updateApi.getAll(sectionId),
        toSuccessActions: (request, updates) => {
          const { sectionId: id, projectId } = request.payload;
          return [
            statusUpdatesActions.upsertMany(updates),
            fetchStatusUpdates.success(
              { id, projectId, type: 'updates', entityIds: idsOf(updates) },
              request,
            ),
          ];
        },
        toFailAction: (request, error) => fetchStatusUpdates.fail(error, request),
        stateLoading,
        stateLoaded,
        until: whenSpaceEnds(action$),
      }),
    ),
};
