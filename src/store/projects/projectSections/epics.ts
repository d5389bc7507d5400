import type { Observable } from 'rxjs';
import type { ProjectApiService, ProjectStatusUpdateApiService } from '@/api/projectServices';
import type { ReportWidgetApiService } from '@/api/reportServices';
import { metaToPaging } from '@/shared/utils/paging';
import { isSectionListingEnd } from '@/shared/utils/sectionListings';
import { whenSpaceEnds } from '@/store/core/lifetimes';
import { type Action$, isOfType, switchMapByKey } from '@/store/core/operators';
import { read } from '@/store/core/requests';
import { askAgainWhen, whenSliceWritten } from '@/store/core/rereads';
import { conversationsUtils } from '@/store/engage/conversations/conversationsUtils';
import { reportWidgetsActions } from '@/unmounted/store/reportWidgets/actions';
import { statusUpdatesActions } from '@/unmounted/store/statusUpdates/actions';
import { statusUpdatesSectionFetch } from '@/unmounted/store/statusUpdates/statusUpdatesSectionFetch';
import { projectSectionsActions } from './actions';
import { assetSectionEpics } from './assetSectionEpics';
import { engageInboxSectionEntity } from './sectionEntities';
import { sectionPostsEpics } from './sectionPostsEpics';
import { threadEpics } from './threadEpics';

const { fetchSectionConversations, fetchSectionWidgets, fetchStatusUpdates, stateLoaded, stateLoading } =
  projectSectionsActions;

type SectionLoaded = (sectionId: string) => Observable<boolean>;

const idsOf = (records: readonly { id: string }[]) => records.map(({ id }) => id);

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
          action$,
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

  fetchSectionPosts: sectionPostsEpics.fetchSectionPosts,

  fetchSectionWidgets: (action$: Action$, widgetApi: ReportWidgetApiService, sectionLoaded: SectionLoaded) =>
    action$.pipe(
      isOfType(fetchSectionWidgets),
      statusUpdatesSectionFetch({
        sectionLoaded,
        fetch: (sectionId) =>
          askAgainWhen(whenSliceWritten(action$, reportWidgetsActions.createItem), () =>
            widgetApi.getWidgets(sectionId),
          ),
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
        fetch: (sectionId) =>
          askAgainWhen(whenSliceWritten(action$, statusUpdatesActions.createStatusUpdate), () =>
            updateApi.getAll(sectionId),
          ),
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
