import type { Conversation } from '@/shared/records/conversation';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Text, type TextProps } from '@/ui/shared/Text';
import { useConvParticipantName } from './participantHooks';

interface Props extends Omit<TextProps, 'children'> {
  conversation: Pick<Conversation, 'participants'>;
}

/** Who a conversation is with. */
export const ConversationUsername = deepMemo(({ conversation, ...rest }: Props) => (
  <Text variant="titleMedium" numberOfLines={1} {...rest}>
    {useConvParticipantName(conversation.participants)}
  </Text>
));
