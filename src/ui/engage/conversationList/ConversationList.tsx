import { type Ref, useCallback, useImperativeHandle, useRef } from 'react';
import { type FlatList as NativeFlatList, StyleSheet, View } from 'react-native';
import { useKeptPlace } from '@/platform/keptPlace';
import type { Conversation, ConversationState } from '@/shared/records/conversation';
import type { Member } from '@/shared/records/member';
import type { InboxCollision } from '@/store/engage/inboxCollisions/actions';
import { deepMemo } from '@/ui/shared/deepMemo';
import { ActivityIndicator } from '@/ui/shared/feedback/ActivityIndicator';
import { RecordBoundary } from '@/ui/shared/feedback/RecordBoundary';
import { FlatList } from '@/ui/shared/list/FlatList';
import { ConversationItem } from './ConversationItem';
import { ListEmptyState } from './ListEmptyState';
import { SwipeableConversationItem } from './SwipeableConversationItem';

interface RowHandlers {
  onStateChange?: (state: ConversationState, id: string, conversationType?: string) => void;
  onItemPriorityChange?: (isPriority: boolean, id: string, conversationType?: string) => void;
  onItemPress?: (id: string) => void;
}

interface ConversationListProps extends RowHandlers {
  conversations: readonly Conversation[];
  isSwipeable?: boolean | ((conversation: Conversation) => boolean);
  /** The state that is listed. */
  state?: ConversationState;
  members?: readonly Member[];
  /** Those of all conversations. */
  collisionEntities?: readonly InboxCollision[];
  onOpenConvPress?: () => void;
  loading?: boolean;
  onRefresh?: () => void;
  onLoadMore?: () => void;
  /** The next page could not be loaded: this is not the end. */
  isCutShort?: boolean;
  scrollRef?: Ref<NativeFlatList<Conversation>>;
}

interface RowProps extends RowHandlers {
  conversation: Conversation;
  isSwipeable: boolean;
  members: readonly Member[];
  collisionEntities: readonly InboxCollision[];
}

const NO_MEMBERS: readonly Member[] = [];
const NO_COLLISIONS: readonly InboxCollision[] = [];

/** Binds the handlers of the list to one conversation, so that the list can hand the same ones to all rows. */
const Row = deepMemo(
  ({
    conversation,
    isSwipeable,
    members,
    collisionEntities,
    onStateChange,
    onItemPriorityChange,
    onItemPress,
  }: RowProps) => {
    const { id, conversationType } = conversation;
    const shown = { conversation, members, collisionEntities, onPress: () => onItemPress?.(id) };
    if (!isSwipeable) return <ConversationItem {...shown} />;
    return (
      <SwipeableConversationItem
        {...shown}
        onStateChange={(state) => onStateChange?.(state, id, conversationType)}
        onPriority={
          onItemPriorityChange &&
          ((isPriority: boolean) => onItemPriorityChange(isPriority, id, conversationType))
        }
      />
    );
  },
);

const toId = ({ id }: Conversation) => id;

/** Conversations of one state, to be opened, closed and prioritised. One that changes redraws its own row only. */
export const ConversationList = deepMemo(
  ({
    conversations,
    isSwipeable = true,
    state = 'OPEN',
    members = NO_MEMBERS,
    collisionEntities = NO_COLLISIONS,
    onStateChange,
    onItemPriorityChange,
    onItemPress,
    onOpenConvPress,
    loading = false,
    onRefresh,
    onLoadMore,
    isCutShort = false,
    scrollRef,
  }: ConversationListProps) => {
    const renderItem = useCallback(
      ({ item }: { item: Conversation }) => (
        <RecordBoundary value={item}>
          <Row
            conversation={item}
            isSwipeable={typeof isSwipeable === 'function' ? isSwipeable(item) : isSwipeable}
            members={members}
            collisionEntities={collisionEntities.filter(({ conversationId }) => conversationId === item.id)}
            onStateChange={onStateChange}
            onItemPriorityChange={onItemPriorityChange}
            onItemPress={onItemPress}
          />
        </RecordBoundary>
      ),
      [collisionEntities, isSwipeable, members, onItemPress, onItemPriorityChange, onStateChange],
    );
    const list = useRef<NativeFlatList<Conversation>>(null);
    useImperativeHandle(scrollRef, () => list.current!);
    const keptPlace = useKeptPlace(list, conversations);
    const isEmpty = conversations.length === 0;
    if (isEmpty && loading) {
      return (
        <View style={styles.loading}>
          <ActivityIndicator />
        </View>
      );
    }
    return (
      <FlatList<Conversation>
        ref={list}
        data={conversations}
        keyExtractor={toId}
        renderItem={renderItem}
        loading={loading}
        onRefresh={onRefresh}
        onEndReached={isEmpty ? undefined : onLoadMore}
        maintainVisibleContentPosition={keptPlace}
        contentContainerStyle={isEmpty && styles.empty}
        onRetry={isCutShort ? onLoadMore : undefined}
        ListEmptyComponent={<ListEmptyState state={state} onOpenConvPress={onOpenConvPress} />}
      />
    );
  },
);

const styles = StyleSheet.create({
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  empty: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
});
