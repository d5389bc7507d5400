import { mergeMap, type Observable, withLatestFrom } from 'rxjs';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import { engageInboxSectionRecentQuery } from '@/shared/utils/inboxQueries';
import { type EntityMap, entityOf } from '@/store/core/entityAdapter';
import type { Action$ } from '@/store/core/operators';
import type { PusherService } from '@/store/core/realtime/PusherService';
import { whenBehind } from '@/store/publish/plannerViews/whenBehind';
import { projectSectionsActions } from './actions';
import type { ProjectSectionEntity } from './sectionEntities';

/**
 * Reads the shown list of conversations again when something in it may have changed unseen. Not once it has further pages:
 * they would be gone, and the member's place with them.
 */
export const refreshSectionConversations = (
  action$: Action$,
  spaceId$: Observable<string | undefined>,
  shownSectionId$: Observable<string | undefined>,
  sections$: Observable<EntityMap<ProjectSectionEntity>>,
  pusher: PusherService | undefined,
) =>
  whenBehind(action$, spaceId$, pusher).pipe(
    withLatestFrom(shownSectionId$, sections$),
    mergeMap(([, shownId, sections]) => {
      const section = entityOf(sections, shownId);
      if (section?.type !== 'engageInbox' || section.loading) return [];
      const limit = CommonConstants.API_LIST_ITEMS_LIMIT;
      if (section.conversationIds.length > limit) return [];
      const recent = engageInboxSectionRecentQuery();
      const { startDate, endDate } = recent;
      return [
        projectSectionsActions.fetchSectionConversations({
          projectId: section.projectId,
          sectionId: section.id,
          query: { ...recent, ...section.query, startDate, endDate },
          limit,
        }),
      ];
    }),
  );
