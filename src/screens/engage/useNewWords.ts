import { useCallback } from 'react';
import type { ConversationPatch } from '@/api/engageServices';
import { useAppStore } from '@/store/core/hooks';
import { conversationsSelectors } from '@/store/engage/conversations/slice';

/**
 * To be called when the member settles a conversation. The answer tells, once that is done, whether the customer had
 * written what the member did not know of, as right after a return to the app: nobody would look there again.
 */
export const useNewWords = () => {
  const store = useAppStore();
  return useCallback(
    (id: string, { state }: ConversationPatch) => {
      const readNewest = () => conversationsSelectors.itemById(id)(store.getState())?.lastMessage;
      const known = readNewest();
      return () => {
        const newest = readNewest();
        return !!state && state !== 'OPEN' && !!known && !!newest?.isInbound && newest.id !== known.id;
      };
    },
    [store],
  );
};
