import type { NavigationProp } from '@react-navigation/native';
import { useCallback, useEffect } from 'react';
import { useFocusEffect, useNavigation, useRoute } from '@/core/hooks/page';
import type { SpaceStackParamList } from '@/screens/routes';
import type { StoreAction } from '@/store/core/actions';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/core/hooks';
import { conversationsActions } from '@/store/engage/conversations/actions';
import { conversationsSelectors } from '@/store/engage/conversations/slice';
import { inboxConversationsActions } from '@/store/engage/inboxConversations/actions';
import { inboxConversationsSelectors } from '@/store/engage/inboxConversations/slice';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { useCurrentRecord } from '../../useCurrentRecord';

const CONVERSATIONS = {
  currentItemId: conversationsSelectors.currentItemId,
  setCurrentItemId: conversationsActions.setCurrentItemId,
};
const rereadInInbox = (id: string): StoreAction => conversationsActions.fetchItem({ id }, { restart: true });

/**
 * Names the open conversation to the rest of the app: colleagues see that the member is at it, and what comes into it
 * counts as read. The screens that lie over it still belong to it.
 */
export const useCurrentConversation = (conversationId: string, isOpen: boolean, reread = rereadInInbox) => {
  const store = useAppStore();
  const dispatch = useAppDispatch();
  const spaceId = useAppSelector(spacesSelectors.currentItemId);

  const navigation = useNavigation<NavigationProp<SpaceStackParamList>>();
  const { key } = useRoute();

  const markRecord = useCurrentRecord({ ...CONVERSATIONS, reread }, conversationId, isOpen);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another space forgets the mark
  const markInInbox = useCallback(() => {
    if (isOpen) dispatch(inboxConversationsActions.setCurrentItemId(conversationId));
  }, [conversationId, dispatch, isOpen, spaceId]);
  useFocusEffect(markInInbox);

  // Back from another conversation with the same customer, on a screen that lies over this one.
  useEffect(
    () =>
      navigation.addListener('state', ({ data: { state } }) => {
        const last = state.routes.findLast(({ name }) => name === 'ConversationDetail');
        const isMarked = inboxConversationsSelectors.currentItemId(store.getState()) === conversationId;
        if (last?.key !== key || isMarked) return;
        markRecord();
        markInInbox();
      }),
    [conversationId, key, markInInbox, markRecord, navigation, store],
  );

  // Whoever has left has no current conversation: a message that comes later, and that nobody has seen, would count as read.
  useEffect(
    () => () => {
      if (inboxConversationsSelectors.currentItemId(store.getState()) === conversationId) {
        store.dispatch(inboxConversationsActions.setCurrentItemId());
      }
    },
    [conversationId, store],
  );
};
