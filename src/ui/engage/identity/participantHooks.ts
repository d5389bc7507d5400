import { useIntl } from '@/i18n/useIntl';
import type { ConversationParticipant, ConversationState } from '@/shared/records/conversation';

/** A customer or the sender of a message, as shown beside a picture. */
export const useSingleParticpantName = (participant?: { name?: string | null } | null): string => {
  const intl = useIntl();
  return participant?.name || intl.formatMessage({ id: 'anonymousUser' });
};

/** The first participant, and how many others take part. */
export const useConvParticipantName = (participants: readonly ConversationParticipant[] = []): string => {
  const intl = useIntl();
  const first = useSingleParticpantName(participants[0]);
  if (participants.length < 2) return first;
  return intl.formatMessage(
    { id: 'conversation.participantName' },
    // An empty name stays empty here: the others still say whose conversation it is.
    { name: participants[0]?.name ?? first, count: participants.length - 1 },
  );
};

/** What a button says that brings a conversation into a state; one that is not known reads "Open". */
export const useConversationState = (state?: ConversationState): string => {
  const intl = useIntl();
  return intl.formatMessage({ id: 'conversation.changeState' }, { convState: state ?? 'OPEN' });
};
