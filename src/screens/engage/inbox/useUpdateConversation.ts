import { type ReactNode, useCallback } from 'react';
import { TimeoutError } from 'rxjs';
import { useAnalytics } from '@/core/analytics/useAnalytics';
import { useErrands } from '@/core/drafts/useDraft';
import { useNavigation } from '@/core/hooks/page';
import { useIntl } from '@/i18n/useIntl';
import type { ConversationState } from '@/shared/records/conversation';
import { useAppStore } from '@/store/core/hooks';
import { conversationsActions } from '@/store/engage/conversations/actions';
import { conversationsSelectors } from '@/store/engage/conversations/slice';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { useToConvParticipantName } from '@/ui/engage/identity/participantHooks';
import { useApiErrorText } from '@/ui/shared/feedback/useApiErrorText';
import { useParallelRequests } from '@/ui/shared/form/useParallelRequests';
import type { ProjectSectionParams } from '../../routes';
import { trackConversationUpdate } from '../trackConversation';
import { useNewWords } from '../useNewWords';

type ConversationUpdate = { state: ConversationState } | { isPriority: boolean };

/** Tells of a conversation that may be out of sight, by the name of its customer and with a way to it. */
const useTellByName = ({ projectId, sectionId }: Partial<ProjectSectionParams> = {}) => {
  const store = useAppStore();
  const errands = useErrands();
  const toName = useToConvParticipantName();
  return useCallback(
    (id: string, why: string) => {
      const state = store.getState();
      const { participants } = conversationsSelectors.itemById(id)(state) ?? {};
      const section = projectId && sectionId ? { projectId, sectionId } : undefined;
      const errand = errands.begin({
        what: 'change',
        recordId: id,
        name: toName(participants),
        spaceId: spacesSelectors.currentItemId(state),
        page: { name: 'ConversationDetail', params: { conversationId: id, section } },
      });
      errand.fail(why);
    },
    [errands, projectId, sectionId, store, toName],
  );
};

/** Other hosts place one. Here it is drawn at the root of the app, and outlives its screen. */
const NO_SNACKBAR: ReactNode = null;

/** How a row of a list changes its conversation. `source` names the list, `section` the one of a project. */
export const useUpdateConversation = (
  source: 'sidenav' | 'projectSection',
  section?: ProjectSectionParams,
) => {
  const navigation = useNavigation();
  const { formatMessage } = useIntl();
  const { track } = useAnalytics();
  const toText = useApiErrorText();
  const ask = useParallelRequests();
  const tellByName = useTellByName(section);
  const watchWords = useNewWords();

  const updateConversation = useCallback(
    (params: ConversationUpdate, id: string, conversationType?: string) => {
      const hasNewWords = watchWords(id, params);
      const onUpdated = () => {
        trackConversationUpdate(track, params, conversationType, source);
        if (hasNewWords()) tellByName(id, formatMessage({ id: 'engage.newWords' }));
      };
      ask(conversationsActions.simplePatch, { id, params }, onUpdated, {
        onFail: (error, tell) => {
          // The row comes back, unless there was no answer at all. From elsewhere, nobody sees it.
          const isRowBack = !((error as unknown) instanceof TimeoutError);
          if (isRowBack && navigation.isFocused()) tell(toText(error));
          else tellByName(id, toText(error));
        },
      });
    },
    [ask, formatMessage, navigation, source, tellByName, toText, track, watchWords],
  );
  return { updateConversation, ApiErrorSnackbar: NO_SNACKBAR };
};
