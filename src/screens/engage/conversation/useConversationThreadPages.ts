import { useCallback } from 'react';
import type { ProjectSectionParams } from '@/screens/routes';
import { useAppDispatch, useAppSelector, useSelectorFor } from '@/store/core/hooks';
import {
  conversationMessagesActions,
  type ThreadDirection,
} from '@/store/engage/conversationMessages/actions';
import { conversationMessagesSelectors } from '@/store/engage/conversationMessages/slice';
import { projectSectionsActions } from '@/store/projects/projectSections/actions';
import { projectSectionsSelectors } from '@/store/projects/projectSections/slice';

/** Further pages of the thread, by way of the inbox or of the project's section. */
export const useConversationThreadPages = (conversationId: string, section?: ProjectSectionParams) => {
  const dispatch = useAppDispatch();
  const { projectId, sectionId } = section ?? {};
  const isInboxLoading = useAppSelector(conversationMessagesSelectors.stateLoading);
  const hasInboxFailed = useSelectorFor(
    () => conversationMessagesSelectors.failedById(conversationId),
    [conversationId],
  );
  const thread = useSelectorFor(
    () => projectSectionsSelectors.engageInboxSectionById(sectionId),
    [sectionId],
  )?.thread;

  const fetchPage = useCallback(
    (cursorType?: ThreadDirection) => {
      if (projectId && sectionId) {
        dispatch(
          projectSectionsActions.fetchSectionConversationMessages({
            projectId,
            sectionId,
            conversationId,
            cursorType,
          }),
        );
      } else {
        dispatch(conversationMessagesActions.fetchItems({ id: conversationId, cursorType }));
      }
    },
    [conversationId, dispatch, projectId, sectionId],
  );

  const { failedCursorType } = thread ?? {};
  const hasSectionFailed =
    thread?.conversationId === conversationId && thread.failed && failedCursorType !== 'before';
  const retry = useCallback(
    () => fetchPage(section && failedCursorType),
    [failedCursorType, fetchPage, section],
  );
  return section
    ? { fetchPage, retry, loading: thread?.loading ?? false, failed: hasSectionFailed }
    : { fetchPage, retry, loading: isInboxLoading, failed: hasInboxFailed };
};
