import { useNavigation } from '@react-navigation/native';
import { useCallback } from 'react';
import { useAnalytics } from '@/core/analytics/useAnalytics';
import { useErrands } from '@/core/drafts/useDraft';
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

type ConversationUpdate = { state: ConversationState } | { isPriority: boolean };

/** How a row of a list changes its conversation. `source` names the list, `section` the one of a project. */
export const useUpdateConversation = (
  source: 'sidenav' | 'projectSection',
  section?: ProjectSectionParams,
) => {
  const store = useAppStore();
  const navigation = useNavigation();
  const errands = useErrands();
  const { track } = useAnalytics();
  const toText = useApiErrorText();
  const toName = useToConvParticipantName();
  const ask = useParallelRequests();
  const { projectId, sectionId } = section ?? {};

  return useCallback(
    (params: ConversationUpdate, id: string, conversationType?: string) => {
      ask(
        conversationsActions.simplePatch,
        { id, params },
        () => trackConversationUpdate(track, params, conversationType, source),
        {
          onFail: (error, tell) => {
            const why = toText(error);
            if (navigation.isFocused()) {
              tell(why);
              return;
            }
            // The row that comes back is out of sight, and another customer may be before the member.
            const state = store.getState();
            const { participants } = conversationsSelectors.itemById(id)(state) ?? {};
            const page = {
              name: 'ConversationDetail',
              params: {
                conversationId: id,
                ...(projectId && sectionId && { section: { projectId, sectionId } }),
              },
            };
            const spaceId = spacesSelectors.currentItemId(state);
            errands
              .begin({ what: 'change', recordId: id, name: toName(participants), spaceId, page })
              .fail(why);
          },
        },
      );
    },
    [ask, errands, navigation, projectId, sectionId, source, store, toName, toText, track],
  );
};
