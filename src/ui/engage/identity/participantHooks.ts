import { useCallback } from 'react';
import { useIntl } from '@/i18n/useIntl';
import type { ConversationParticipant, ConversationState } from '@/shared/records/conversation';

/** A customer or the sender of a message, as shown beside a picture. */
export const useSingleParticpantName = (participant?: { name?: string | null } | null): string => {
  const intl = useIntl();
  return participant?.name || intl.formatMessage({ id: 'anonymousUser' });
};

/** For naming a conversation that is not the caller's own. */
export const useToConvParticipantName = () => {
  const { formatMessage } = useIntl();
  return useCallback(
    (participants?: readonly ConversationParticipant[] | null): string => {
      const [first, ...others] = participants ?? [];
      const anonymous = formatMessage({ id: 'anonymousUser' });
      if (others.length === 0) return first?.name || anonymous;
      return formatMessage(
        { id: 'conversation.participantName' },
        // An empty name stays empty here: the others still say whose conversation it is.
        { name: first?.name ?? anonymous, count: others.length },
      );
    },
    [formatMessage],
  );
};

/** The first participant, and how many others take part. */
export const useConvParticipantName = (participants?: readonly ConversationParticipant[] | null): string =>
  useToConvParticipantName()(participants);

/** What a button says that brings a conversation into a state; one that is not known reads "Open". */
export const useConversationState = (state?: ConversationState): string => {
  const intl = useIntl();
  return intl.formatMessage({ id: 'conversation.changeState' }, { convState: state ?? 'OPEN' });
};
