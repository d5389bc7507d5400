import type { AssociatedMessage } from '@/shared/records/message';
import { Avatar } from '@/ui/shared/Avatar';
import { useSingleParticpantName } from '../identity/participantHooks';

export const SENDER_AVATAR_SIZE = 28;

export const SenderAvatar = ({ message: { senderProfile } }: { message: AssociatedMessage }) => (
  <Avatar
    text={useSingleParticpantName(senderProfile)}
    imgSrc={senderProfile?.picture}
    size={SENDER_AVATAR_SIZE}
  />
);
