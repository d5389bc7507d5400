import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import type { OrderDir } from '@/shared/constants/CommonConstants';
import type { ConversationState, InboxConversationsQuery } from '@/shared/records/conversation';
import { deepMemo } from '@/ui/shared/deepMemo';
import { SortToggle } from './SortToggle';
import { StateToggle } from './StateToggle';

export type ConversationListing = Pick<InboxConversationsQuery, 'state' | 'sortDir' | 'sortBy'>;

interface Props {
  state?: ConversationState;
  sortDir?: OrderDir;
  sortBy?: string;
  currentInboxCount?: number | null;
  onUpdate: (listing: ConversationListing) => void;
  /** Stands first. The list below neither moves for it nor loses a row. */
  children?: ReactNode;
}

/** Chooses what a list of conversations shows, and in which order. */
export const ConversationListActionBar = deepMemo(
  ({
    state = 'OPEN',
    sortDir = 'ASC',
    sortBy = 'updatedAt',
    currentInboxCount,
    onUpdate,
    children,
  }: Props) => (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.bar}
      contentContainerStyle={styles.content}
    >
      {children}
      <StateToggle
        convState={state}
        currentInboxCount={currentInboxCount}
        onItemSelect={(next) => onUpdate({ state: next, sortDir, sortBy })}
      />
      <SortToggle
        sortDir={sortDir}
        sortBy={sortBy}
        onItemSelect={(option) => onUpdate({ state, sortDir: option.sortDir, sortBy: option.sortBy })}
      />
    </ScrollView>
  ),
);

const styles = StyleSheet.create({
  bar: { flexGrow: 0, flexShrink: 0 },
  content: { gap: 8, paddingHorizontal: 16, paddingVertical: 8 },
});
