import type { NavigationProp } from '@react-navigation/native';
import { useCallback, useRef } from 'react';
import { type FlatList, StyleSheet, View } from 'react-native';
import { useAnalytics } from '@/core/analytics/useAnalytics';
import { useNavigation } from '@/core/hooks/page';
import type { Conversation, ConversationState } from '@/shared/records/conversation';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/core/hooks';
import { engageFoldersSelectors } from '@/store/engage/engageFolders/slice';
import { inboxCollisionsSelectors } from '@/store/engage/inboxCollisions/slice';
import { inboxConversationsActions } from '@/store/engage/inboxConversations/actions';
import { inboxConversationsSelectors } from '@/store/engage/inboxConversations/slice';
import { membersSelectors } from '@/store/workspace/members/slice';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { ConversationList } from '@/ui/engage/conversationList/ConversationList';
import {
  ConversationListActionBar,
  type ConversationListing,
} from '@/ui/engage/conversationList/ConversationListActionBar';
import { ListErrorState } from '@/ui/engage/conversationList/ListErrorState';
import { NewConversationButton } from '@/ui/engage/conversationList/NewConversationButton';
import type { SpaceStackParamList } from '../../routes';
import { useCloseSwipedRow } from '../../useCloseSwipedRow';
import { useRowsBeforePull } from '../../useRowsBeforePull';
import { useTopOnTabPress } from '../../useTopOnTabPress';
import { useFetchEngageFolderConversations } from './useFetchEngageFolderConversations';
import { useUpdateConversation } from './useUpdateConversation';

const { clear, clearPendingIds, fetchItems, syncInit, updateQuery } = inboxConversationsActions;

/** What the member changes about the list: its state and its order. */
const useListing = () => {
  const store = useAppStore();
  const { track } = useAnalytics();
  return useCallback(
    ({ state, sortDir, sortBy }: ConversationListing) => {
      const query = inboxConversationsSelectors.query(store.getState());
      if (state !== query.state) {
        track('Engage State Filter Changed', { category: 'Engage', props: { value: state } });
      }
      if (sortDir !== query.sortDir || sortBy !== query.sortBy) {
        track('Engage Sort Filter Changed', { category: 'Engage', props: { value: { sortDir, sortBy } } });
      }
      store.dispatch(updateQuery({ ...query, state, sortDir, sortBy }));
      // Whether the list is followed depends on what it shows.
      const spaceId = spacesSelectors.currentItemId(store.getState());
      if (spaceId) store.dispatch(syncInit(spaceId));
    },
    [store, track],
  );
};

/** The conversations of the open folder. */
export const InboxConversations = () => {
  const dispatch = useAppDispatch();
  const navigation = useNavigation<NavigationProp<SpaceStackParamList>>();
  const spaceId = useAppSelector(spacesSelectors.currentItemId);
  const folderId = useAppSelector(engageFoldersSelectors.currentItemId);
  const query = useAppSelector(inboxConversationsSelectors.query);
  const { state, sortDir, sortBy } = query;
  const visible = useAppSelector(inboxConversationsSelectors.visible);
  const pendingCount = useAppSelector(inboxConversationsSelectors.pendingCount);
  const count = useAppSelector(inboxConversationsSelectors.currentQueryCount);
  const collisions = useAppSelector(inboxCollisionsSelectors.all);
  const members = useAppSelector(membersSelectors.active);
  const isLoading = useAppSelector(inboxConversationsSelectors.stateLoading);
  const isLoadedOnce = useAppSelector(inboxConversationsSelectors.loadedOnce);

  const { hasFailed, isCutShort } = useFetchEngageFolderConversations();
  const isAwaited = isLoading || !isLoadedOnce;
  const listing = JSON.stringify([folderId, query]);
  const { rows: conversations, keepRows } = useRowsBeforePull(visible, hasFailed, listing);
  const { updateConversation } = useUpdateConversation('sidenav');
  const onUpdateInboxConversationsQuery = useListing();

  useCloseSwipedRow();
  const list = useRef<FlatList<Conversation>>(null);
  useTopOnTabPress(list);

  const open = useCallback(
    (conversationId: string) => navigation.navigate('ConversationDetail', { conversationId }),
    [navigation],
  );
  const changeState = useCallback(
    (next: ConversationState, id: string, type?: string) => updateConversation({ state: next }, id, type),
    [updateConversation],
  );
  const changePriority = useCallback(
    (isPriority: boolean, id: string, type?: string) => updateConversation({ isPriority }, id, type),
    [updateConversation],
  );
  const loadMore = useCallback(() => {
    if (spaceId) dispatch(fetchItems(spaceId));
  }, [dispatch, spaceId]);
  const readAnew = useCallback(() => {
    keepRows();
    dispatch(clear());
    loadMore();
  }, [dispatch, keepRows, loadMore]);
  const showNew = useCallback(() => {
    // First: further down, the list would hold its place against the rows that come in above.
    list.current?.scrollToOffset({ offset: 0, animated: false });
    dispatch(clearPendingIds());
  }, [dispatch]);
  const showOpen = useCallback(
    () => onUpdateInboxConversationsQuery({ state: 'OPEN', sortDir, sortBy }),
    [sortBy, sortDir, onUpdateInboxConversationsQuery],
  );

  return (
    <View style={styles.column}>
      <ConversationListActionBar
        state={state}
        sortDir={sortDir}
        sortBy={sortBy}
        currentInboxCount={hasFailed || (isAwaited && !count) ? null : count}
        onUpdate={onUpdateInboxConversationsQuery}
      >
        {pendingCount > 0 && <NewConversationButton count={pendingCount} onPress={showNew} />}
      </ConversationListActionBar>
      <View style={styles.list}>
        {hasFailed && conversations.length === 0 ? (
          <ListErrorState onRetry={readAnew} />
        ) : (
          <ConversationList
            conversations={conversations}
            collisionEntities={collisions}
            members={members}
            state={state}
            loading={isAwaited && !hasFailed}
            onItemPress={open}
            onStateChange={changeState}
            onItemPriorityChange={changePriority}
            onOpenConvPress={showOpen}
            onRefresh={readAnew}
            onLoadMore={loadMore}
            isCutShort={isCutShort || hasFailed}
            scrollRef={list}
          />
        )}
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  column: { flex: 1 },
  list: { flex: 1 },
});
