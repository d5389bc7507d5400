/*
 * Shows a pressable bar with a title and the number of actions, and opens a sheet with ActionList
 * in it. The sheet hands its dismiss function to the list, which passes it on to each row, so that
 * removing one action can also close this sheet. The actions themselves belong to the host, and
 * both callbacks go through unchanged.
 */
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { MacroAction } from '@/shared/records/macro';
import { Badge } from '../Badge';
import { deepMemo } from '../deepMemo';
import { TlWebIcon } from '../icon/TlWebIcon';
import { SelectBottomSheet } from '../selectList/SelectBottomSheet';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { ActionList } from './ActionList';

interface Props {
  /** Hosts show the bar only while there are any. */
  value: readonly MacroAction[];
  onRemoveAllActions: () => void;
  onRemoveAction: (type: string) => void;
}

/** Tells that the text being written carries actions, and opens their list. */
export const MacroActionBar = deepMemo(({ value, onRemoveAllActions, onRemoveAction }: Props) => {
  const intl = useIntl();
  // Serves twice, as the text of the bar and as the title of the sheet it opens.
  const title = intl.formatMessage({ id: 'engage.conversationDetail.replyBox.replyActions' });
  return (
    <SelectBottomSheet
      mode="custom"
      base={({ onPress }) => (
        <Touchable onPress={onPress} style={styles.bar}>
          <Text variant="bodySmall">{title}</Text>
          <Badge value={value.length} />
          <View style={styles.gap} />
          <TlWebIcon name="chevron-up" size={16} />
        </Touchable>
      )}
      bottomSheetTitle={title}
      renderBottomSheet={({ dismiss }) => (
        <ActionList
          value={value}
          onRemoveAllActions={onRemoveAllActions}
          onRemoveAction={onRemoveAction}
          dismiss={dismiss}
        />
      )}
    />
  );
});

/**
 * The empty gap view takes all the width left over, which pushes the chevron to the far edge while
 * title and badge stay together at the start.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44, paddingHorizontal: 16 },
  gap: { flex: 1 },
});
