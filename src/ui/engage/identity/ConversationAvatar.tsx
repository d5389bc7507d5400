import type { Conversation } from '@/shared/records/conversation';
import { Avatar, type AvatarProps } from '@/ui/shared/Avatar';
import { deepMemo } from '@/ui/shared/deepMemo';
import { useConvParticipantName } from './participantHooks';

interface Props extends AvatarProps {
  conversation: Pick<Conversation, 'participants'>;
}

/** The picture of the customer who leads a conversation, or their initials. */
export const ConversationAvatar = deepMemo(({ conversation: { participants }, ...rest }: Props) => (
  <Avatar
    text={useConvParticipantName(participants)}
    imgSrc={participants?.[0]?.picture}
    size={48}
    {...rest}
  />
));
