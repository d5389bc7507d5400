import { useCallback } from 'react';
import { StyleSheet } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { Avatar } from '@/ui/shared/Avatar';
import { SelectBase } from '@/ui/shared/selectList/SelectBase';
import { useTicks } from '@/ui/shared/selectList/Ticks';
import { useBottomSheet } from '@/ui/shared/sheet/useBottomSheet';
import { SearchBottomSheet } from './SearchBottomSheet';
import { Selected } from './Selected';
import type { NetworkSearch } from './useNetworkSearch';

interface Props<Found, Item> {
  title: string;
  placeholder: string;
  value: readonly Item[] | null | undefined;
  onChange: (items: Item[]) => void;
  disabled?: boolean;
  search: NetworkSearch<Found>;
  /** No more than these can be chosen. */
  allowedCount: number;
  /** What is kept of a found record. */
  toItem: (found: Found) => Item;
  toName: (item: Item | Found) => string;
  toPicture?: (item: Item | Found) => string | null | undefined;
  toChipLabel?: (item: Item) => string;
  hasPicturedChips?: boolean;
}

const NONE: never[] = [];

/** A field for people or pages that are looked for on a network. */
export const FoundItemsSelect = <Found extends { id: string }, Item extends { id: string }>({
  title,
  placeholder,
  value,
  onChange,
  disabled,
  search,
  allowedCount,
  toItem,
  toName,
  toPicture,
  toChipLabel = toName,
  hasPicturedChips,
}: Props<Found, Item>) => {
  const { formatList } = useIntl();
  const { ref, present } = useBottomSheet();
  const items = value ?? NONE;
  const isFull = items.length >= allowedCount;
  const isChosen = useCallback(({ id }: { id: string }) => items.some((item) => item.id === id), [items]);
  const ticks = useTicks(items);
  const change = (next: readonly Item[]) => {
    ticks.tick(next);
    onChange([...next]);
  };
  const remove = ({ id }: { id: string }) => change(ticks.newest.filter((item) => item.id !== id));
  const toggle = (found: Found) => {
    if (ticks.newest.some(({ id }) => id === found.id)) remove(found);
    // A quick finger is there before the other rows are drawn as disabled.
    else if (ticks.newest.length < allowedCount) change([...ticks.newest, toItem(found)]);
  };
  const drawPicture = (item: Item | Found, size: number) => {
    const picture = toPicture?.(item);
    return picture ? <Avatar imgSrc={picture} text={toName(item)} size={size} /> : null;
  };
  const names = formatList(items.map(toName), { type: 'conjunction' });
  return (
    <>
      <SelectBase
        value={names}
        placeholder={placeholder}
        accessibilityLabel={`${title}, ${names || placeholder}`}
        numberOfLines={2}
        disabled={disabled}
        onPress={present}
        style={styles.field}
      />
      <SearchBottomSheet<Found>
        ref={ref}
        title={title}
        placeholder={placeholder}
        search={search}
        disabled={disabled}
        itemChecked={isChosen}
        onItemPress={toggle}
        renderItem={({ item, isChecked, onPress }) => ({
          title: toName(item),
          left: toPicture?.(item) ? () => drawPicture(item, 24) : undefined,
          isChecked,
          disabled: disabled || (isFull && !isChecked),
          onPress,
        })}
      >
        <Selected
          items={items}
          toLabel={toChipLabel}
          toPicture={hasPicturedChips ? (item) => drawPicture(item, 20) : undefined}
          onRemove={remove}
          disabled={disabled}
        />
      </SearchBottomSheet>
    </>
  );
};

const styles = StyleSheet.create({ field: { marginHorizontal: 16 } });
