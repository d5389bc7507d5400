import { StyleSheet } from 'react-native';
import { SelectBase } from '@/ui/shared/selectList/SelectBase';
import { useBottomSheet } from '@/ui/shared/sheet/useBottomSheet';
import { SearchBottomSheet } from './SearchBottomSheet';
import type { NetworkSearch } from './useNetworkSearch';

interface Props<Item> {
  /** Names the field for screen readers. */
  title: string;
  sheetTitle?: string;
  placeholder: string;
  value: Item | null | undefined;
  onChange: (item: Item | null) => void;
  disabled?: boolean;
  search: NetworkSearch<Item>;
  toRow: (item: Item) => { title: string; description?: string };
}

/** A field for one place or page that is looked for on a network. Choosing it again clears the field. */
export const FoundItemSelect = <Item extends { id: string; name: string }>({
  title,
  sheetTitle = title,
  placeholder,
  value,
  onChange,
  disabled,
  search,
  toRow,
}: Props<Item>) => {
  const { ref, present, dismiss } = useBottomSheet();
  const choose = (item: Item) => {
    onChange(item.id === value?.id ? null : item);
    dismiss();
    search.setText('');
  };
  return (
    <>
      <SelectBase
        value={value?.name}
        placeholder={placeholder}
        accessibilityLabel={`${title}, ${value?.name || placeholder}`}
        numberOfLines={2}
        disabled={disabled}
        onPress={present}
        style={styles.field}
      />
      <SearchBottomSheet<Item>
        ref={ref}
        title={sheetTitle}
        placeholder={placeholder}
        search={search}
        disabled={disabled}
        itemChecked={({ id }) => id === value?.id}
        onItemPress={choose}
        renderItem={({ item, isChecked, onPress }) => ({ ...toRow(item), isChecked, disabled, onPress })}
      />
    </>
  );
};

const styles = StyleSheet.create({ field: { marginHorizontal: 16 } });
