import { useIntl } from '@/i18n/useIntl';
import type { ConversationState } from '@/shared/records/conversation';
import { getConversationStateIcon } from '@/shared/utils/conversations';
import { deepMemo } from '@/ui/shared/deepMemo';
import { type RowAction, SwipeRow } from '@/ui/shared/list/SwipeRow';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { useConversationState, useConvParticipantName } from '../identity/participantHooks';
import { ConversationItem, type ConversationItemProps } from './ConversationItem';

interface Props extends ConversationItemProps {
  onStateChange: (state: ConversationState) => void;
  onPriority?: (isPriority: boolean) => void;
}

/** A conversation that a swipe to the left lets the member close, open again and prioritise. */
export const SwipeableConversationItem = deepMemo(
  ({ onStateChange, onPriority, onPress, ...rest }: Props) => {
    const { colors } = useTheme();
    const { formatMessage } = useIntl();
    const { participants, state, isPriority = false } = rest.conversation;
    const name = useConvParticipantName(participants);

    const nextState = state === 'OPEN' ? 'CLOSE' : 'OPEN';
    const stateLabel = useConversationState(nextState);
    const actions: RowAction[] = [
      {
        icon: getConversationStateIcon(nextState) ?? '',
        label: stateLabel,
        accessibilityLabel: `${stateLabel}, ${name}`,
        color: colors.primaryContainer,
        onPress: () => onStateChange(nextState),
      },
    ];
    if (onPriority) {
      const label = formatMessage({ id: 'conversation.priority' }, { priority: isPriority });
      actions.push({
        icon: isPriority ? 'priority-filled' : 'priority',
        label,
        accessibilityLabel: `${label}, ${name}`,
        color: colors.warnSecondaryContainer,
        onPress: () => onPriority(!isPriority),
      });
    }
    return (
      <SwipeRow actions={actions} onPress={onPress} color={colors.background}>
        {(handlers) => <ConversationItem {...rest} {...handlers} />}
      </SwipeRow>
    );
  },
);
