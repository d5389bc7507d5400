import { useCallback } from 'react';
import type { ConversationPatch } from '@/api/engageServices';
import { useAnalytics } from '@/core/analytics/useAnalytics';
import { useNavigation } from '@/core/hooks/page';
import { useIntl } from '@/i18n/useIntl';
import type { Conversation, ConversationState } from '@/shared/records/conversation';
import { conversationsActions } from '@/store/engage/conversations/actions';
import { useSnackbar } from '@/ui/shared/feedback/useSnackbar';
import { useParallelRequests } from '@/ui/shared/form/useParallelRequests';
import type { BeginErrand } from '../../failures/useBeginErrand';
import { trackConversationUpdate } from '../trackConversation';
import { useNewWords } from '../useNewWords';

/** What the header changes about the conversation. `onStateChanged`: it is settled, or back among the open ones. */
export const useConversationUpdates = (
  { id, conversationType }: Pick<Conversation, 'id' | 'conversationType'>,
  onStateChanged: () => void,
  begin: BeginErrand,
) => {
  const { formatMessage } = useIntl();
  const { track } = useAnalytics();
  const ask = useParallelRequests(begin);
  const navigation = useNavigation();
  const watchWords = useNewWords();
  const [, showUpdated] = useSnackbar(formatMessage({ id: 'engage.conversationDetail.updateSuccess' }));

  const onConversationUpdate = useCallback(
    (params: ConversationPatch) => {
      // While the screen goes away, a second tap would open again what the first has closed.
      if (!navigation.isFocused()) return;
      const hasNewWords = watchWords(id, params);
      ask(conversationsActions.simplePatch, { id, params }, () => {
        showUpdated();
        trackConversationUpdate(track, params, conversationType);
        if (hasNewWords()) begin('change').fail(formatMessage({ id: 'engage.newWords' }));
        else if (params.state) onStateChanged();
      });
    },
    [
      ask,
      begin,
      conversationType,
      formatMessage,
      id,
      navigation,
      onStateChanged,
      showUpdated,
      track,
      watchWords,
    ],
  );

  return {
    onStateUpdate: useCallback(
      (state: ConversationState) => onConversationUpdate({ state }),
      [onConversationUpdate],
    ),
    onSnooze: useCallback(
      (snoozedUntil: string) => onConversationUpdate({ state: 'SNOOZED', snoozedUntil }),
      [onConversationUpdate],
    ),
    onAssigned: useCallback(
      (assignedTo: string | null) => onConversationUpdate({ assignedTo }),
      [onConversationUpdate],
    ),
    onMoveToInboxes: useCallback(
      (engageInboxId: string) => onConversationUpdate({ engageInboxId }),
      [onConversationUpdate],
    ),
    onPriorityChange: useCallback(
      (isPriority: boolean) => onConversationUpdate({ isPriority }),
      [onConversationUpdate],
    ),
    onSentimentChange: useCallback(
      (sentiment: string) => onConversationUpdate({ sentiment }),
      [onConversationUpdate],
    ),
  };
};
