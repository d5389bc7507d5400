import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect } from 'react';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/core/hooks';
import { conversationsActions } from '@/store/engage/conversations/actions';
import { inboxConversationsActions } from '@/store/engage/inboxConversations/actions';
import { inboxConversationsSelectors } from '@/store/engage/inboxConversations/slice';
import { spacesSelectors } from '@/store/workspace/spaces/slice';

/**
 * Names the open conversation to the rest of the app: colleagues see that the member is at it, and what comes into it
 * counts as read. The screens that lie over it still belong to it.
 */
export const useCurrentConversation = (conversationId: string, isOpen: boolean) => {
  const store = useAppStore();
  const dispatch = useAppDispatch();
  const spaceId = useAppSelector(spacesSelectors.currentItemId);

  useFocusEffect(
    // biome-ignore lint/correctness/useExhaustiveDependencies: another space forgets the mark
    useCallback(() => {
      if (!isOpen) return;
      dispatch(conversationsActions.setCurrentItemId(conversationId));
      dispatch(inboxConversationsActions.setCurrentItemId(conversationId));
    }, [conversationId, dispatch, isOpen, spaceId]),
  );

  // Else a message that comes later, and that nobody has seen, would count as read.
  useEffect(
    () => () => {
      if (inboxConversationsSelectors.currentItemId(store.getState()) === conversationId) {
        store.dispatch(inboxConversationsActions.setCurrentItemId());
      }
    },
    [conversationId, store],
  );
};
