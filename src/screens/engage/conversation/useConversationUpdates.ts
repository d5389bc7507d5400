import { useCallback } from 'react';
import type { ConversationPatch } from '@/api/engageServices';
import { useAnalytics } from '@/core/analytics/useAnalytics';
import { useIntl } from '@/i18n/useIntl';
import type { Conversation, ConversationState } from '@/shared/records/conversation';
import { conversationsActions } from '@/store/engage/conversations/actions';
import { useSnackbar } from '@/ui/shared/feedback/useSnackbar';
import { useParallelRequests } from '@/ui/shared/form/useParallelRequests';
import { trackConversationUpdate } from './trackConversation';

/** What the header changes about the conversation. `onStateChanged`: it is settled, or back among the open ones. */
export const useConversationUpdates = (
  { id, conversationType }: Pick<Conversation, 'id' | 'conversationType'>,
  onStateChanged: () => void,
) => {
  const { formatMessage } = useIntl();
  const { track } = useAnalytics();
  const ask = useParallelRequests();
  const [, showUpdated] = useSnackbar(formatMessage({ id: 'engage.conversationDetail.updateSuccess' }));

  const update = useCallback(
    (params: ConversationPatch) =>
      ask(conversationsActions.simplePatch, { id, params }, () => {
        showUpdated();
        trackConversationUpdate(track, params, conversationType);
        if (params.state) onStateChanged();
      }),
    [ask, conversationType, id, onStateChanged, showUpdated, track],
  );

  return {
    onStateUpdate: useCallback((state: ConversationState) => update({ state }), [update]),
    onSnooze: useCallback((snoozedUntil: string) => update({ state: 'SNOOZED', snoozedUntil }), [update]),
    onAssigned: useCallback((assignedTo: string | null) => update({ assignedTo }), [update]),
    onMoveToInboxes: useCallback((engageInboxId: string) => update({ engageInboxId }), [update]),
    onPriorityChange: useCallback((isPriority: boolean) => update({ isPriority }), [update]),
    onSentimentChange: useCallback((sentiment: string) => update({ sentiment }), [update]),
  };
};
