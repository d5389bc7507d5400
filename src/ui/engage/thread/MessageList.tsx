import { type Ref, useCallback, useEffect, useRef } from 'react';
import {
  type FlatList as NativeFlatList,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { deepMemo } from '@/ui/shared/deepMemo';
import { ActivityIndicator } from '@/ui/shared/feedback/ActivityIndicator';
import { RecordBoundary } from '@/ui/shared/feedback/RecordBoundary';
import { FlatList } from '@/ui/shared/list/FlatList';
import { ListItemSeparatorComponent } from '@/ui/shared/list/ListItemSeparatorComponent';
import { MessageListItem, type ThreadItemProps } from './MessageListItem';
import type { ThreadEntry } from './threadEntry';

interface Props extends ThreadItemProps {
  /** Messages and notes, newest first. */
  allMessages: readonly ThreadEntry[];
  /** A page of the thread is on its way. */
  messagesLoading?: boolean;
  scrollRef?: Ref<NativeFlatList<ThreadEntry>>;
  /** The oldest entry is in sight. */
  onLoadPrevious?: () => void;
  style?: StyleProp<ViewStyle>;
}

const toId = ({ id }: ThreadEntry) => id;

// Who reads the newest entry is taken along to the next one; who reads further up stays there.
const KEEP_PLACE = { minIndexForVisible: 0, autoscrollToTopThreshold: 40 };

// Part of the entries: a browser lets a mouse wheel scroll an upside-down list only as far as their heights reach.
const Gap = () => <ListItemSeparatorComponent gap={16} />;

/** The list tells only once that its end is in sight; when something else is being loaded then, it is asked for later. */
const useEndReached = (isLoading: boolean, onLoadPrevious: (() => void) | undefined) => {
  const latest = useRef({ isLoading, onLoadPrevious });
  latest.current = { isLoading, onLoadPrevious };
  const isMissed = useRef(false);
  useEffect(() => {
    if (isLoading || !isMissed.current) return;
    isMissed.current = false;
    latest.current.onLoadPrevious?.();
  }, [isLoading]);
  return useCallback(() => {
    if (latest.current.isLoading) isMissed.current = true;
    else latest.current.onLoadPrevious?.();
  }, []);
};

/** A conversation from its beginning at the top to the newest entry at the bottom. */
export const MessageList = deepMemo(
  ({ allMessages, messagesLoading = false, scrollRef, onLoadPrevious, style, ...shared }: Props) => {
    const loadPrevious = useEndReached(messagesLoading, onLoadPrevious);
    if (allMessages.length === 0) {
      return <View style={styles.empty}>{messagesLoading && <ActivityIndicator />}</View>;
    }
    return (
      <FlatList<ThreadEntry>
        ref={scrollRef}
        inverted
        data={allMessages}
        keyExtractor={toId}
        renderItem={({ item }) => (
          <RecordBoundary value={item}>
            <MessageListItem {...shared} item={item} />
          </RecordBoundary>
        )}
        loading={messagesLoading}
        onEndReached={onLoadPrevious && loadPrevious}
        ItemSeparatorComponent={Gap}
        maxToRenderPerBatch={10}
        maintainVisibleContentPosition={KEEP_PLACE}
        style={[styles.list, style]}
        contentContainerStyle={styles.entries}
      />
    );
  },
);

const styles = StyleSheet.create({
  empty: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  // As high as its entries: a short thread stands at the top.
  list: { flexGrow: 0, flexShrink: 1 },
  entries: { padding: 16 },
});
