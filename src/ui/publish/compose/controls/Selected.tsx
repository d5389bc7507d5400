import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Chip } from '@/ui/shared/Chip';
import { deepMemo } from '@/ui/shared/deepMemo';

interface Props<Item> {
  items: readonly Item[];
  toLabel: (item: Item) => string;
  toPicture?: (item: Item) => ReactNode;
  onRemove: (item: Item) => void;
  disabled?: boolean;
}

const SelectedRoot = <Item extends { id: string }>({
  items,
  toLabel,
  toPicture,
  onRemove,
  disabled,
}: Props<Item>) => {
  if (items.length === 0) return null;
  return (
    <View style={styles.chips}>
      {items.map((item) => (
        <Chip
          key={item.id}
          avatar={toPicture?.(item)}
          ellipsizeMode="middle"
          textStyle={toPicture && styles.strong}
          onClose={disabled ? undefined : () => onRemove(item)}
        >
          {toLabel(item)}
        </Chip>
      ))}
    </View>
  );
};

/** What is chosen, each with a control that takes it out. */
export const Selected = deepMemo(SelectedRoot);

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, paddingHorizontal: 16, paddingBottom: 8 },
  strong: { fontWeight: '600' },
});
