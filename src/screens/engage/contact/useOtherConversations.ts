import { useMemo } from 'react';
import { useAppSelector, useSelectorFor } from '@/store/core/hooks';
import { contactConversationsSelectors } from '@/store/engage/contactConversations/slice';
import { inboxConversationsSelectors } from '@/store/engage/inboxConversations/slice';

/** The contact's conversations, except for the one from which the member came. */
export const useOtherConversations = (contactId: string) => {
  const currentId = useAppSelector(inboxConversationsSelectors.currentItem)?.id;
  const all = useSelectorFor(
    () => contactConversationsSelectors.contactConversations(contactId),
    [contactId],
  );
  return useMemo(() => all.filter(({ id }) => id !== currentId), [all, currentId]);
};
