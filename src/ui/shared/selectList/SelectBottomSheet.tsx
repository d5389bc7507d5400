import { type Key, type ReactNode, useCallback, useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { useSafeAreaInsets } from '@/platform/safeArea';
import type { PageIcon as PageIconRecord } from '@/shared/records/pageIcon';
import { pageHasMoved } from '../aimedPress';
import { deepMemo } from '../deepMemo';
import { EmptyState, type EmptyStateProps } from '../feedback/EmptyState';
import { PageIcon } from '../icon/PageIcon';
import { TlWebIcon } from '../icon/TlWebIcon';
import type { ListSlotProps } from '../list/ListItem';
import { BottomSheet, type BottomSheetProps } from '../sheet/BottomSheet';
import { BottomSheetBase, type BottomSheetBaseProps } from '../sheet/BottomSheetBase';
import { useBottomSheet } from '../sheet/useBottomSheet';
import { SearchInputWithItems } from './SearchInputWithItems';
import { SelectFlatList } from './SelectFlatList';
import type { SelectRowInfo } from './useSelectListProps';

/** A glyph name, or a function that answers one or draws the adornment itself. */
type ItemAdornment<Item> = string | ((item: Item, props: ListSlotProps) => ReactNode);

interface SelectBottomSheetProps<Item> extends Omit<BottomSheetBaseProps, 'onPress'> {
  items?: readonly Item[];
  itemKeyExtractor?: (item: Item) => unknown;
  renderItemLabel?: (item: Item) => ReactNode;
  itemDescription?: (item: Item) => ReactNode;
  itemLeft?: ItemAdornment<Item>;
  itemRight?: ItemAdornment<Item>;
  pageIconExtractor?: (item: Item) => PageIconRecord | null | undefined;
  isItemSelected?: (item: Item) => boolean;
  selectedItem?: Item | null;
  isItemDisabled?: (item: Item) => boolean;
  onItemPress?: (item: Item) => void;
  /** Such rows report and close by themselves. */
  renderItem?: (props: { item: Item; dismiss: () => void; key: Key }) => ReactNode;
  /** Takes the place of the search field and the list. */
  renderBottomSheet?: (props: { dismiss: () => void }) => ReactNode;
  emptyStateProps?: EmptyStateProps;
  typeahead?: boolean;
  typeaheadPlaceholder?: string;
  searchKeys?: string[];
  typeaheadSearchFn?: (item: Item, text: string) => boolean;
  renderTypeAhead?: (props: { onFilter: (items: readonly Item[]) => void; disabled?: boolean }) => ReactNode;
  bottomSheetTitle?: ReactNode | (() => ReactNode);
  bottomSheetProps?: Partial<Omit<BottomSheetProps, 'ref'>>;
  bottomSheetScrollable?: boolean;
}

const drawAdornment = <Item,>(adornment: ItemAdornment<Item> | undefined, item: Item) => {
  if (!adornment) return undefined;
  return (props: ListSlotProps) => {
    const drawn = typeof adornment === 'function' ? adornment(item, props) : adornment;
    return typeof drawn === 'string' ? <TlWebIcon {...props} name={drawn} /> : drawn;
  };
};

const isSameList = (a: readonly unknown[], b: readonly unknown[]) =>
  a.length === b.length && a.every((item, index) => item === b[index]);

type ContentProps<Item> = SelectBottomSheetProps<Item> & { dismiss: () => void };

/** Mounted only while the sheet is open: a screen full of rows may hold hundreds of closed sheets. */
const SheetList = <Item,>(props: ContentProps<Item>) => {
  const { items = [], typeahead, disabled, dismiss, isItemSelected, selectedItem, itemKeyExtractor } = props;
  const { bottom, left, right } = useSafeAreaInsets();
  const { formatMessage } = useIntl();
  const [found, setFound] = useState<readonly Item[]>(items);
  const onFilter = useCallback(
    // A caller's own search may report on each rendering; the same rows must not cause another one.
    (next: readonly Item[]) => setFound((shown) => (isSameList(shown, next) ? shown : next)),
    [],
  );
  const toKey = (item: Item) => (itemKeyExtractor ? itemKeyExtractor(item) : item) as Key;
  const offered = items.map(toKey).join();
  // What somebody else does to the record takes a row away, and the others move up or down.
  // biome-ignore lint/correctness/useExhaustiveDependencies: at each change
  useLayoutEffect(pageHasMoved, [offered]);

  const renderRow = ({ item, isChecked, onPress }: SelectRowInfo<Item>) => {
    if (props.renderItem) return props.renderItem({ item, dismiss, key: toKey(item) });
    const icon = props.pageIconExtractor?.(item);
    return {
      title: props.renderItemLabel?.(item),
      description: props.itemDescription?.(item),
      disabled: props.isItemDisabled?.(item),
      isChecked,
      left:
        drawAdornment(props.itemLeft, item) ??
        (icon
          ? ({ style }: ListSlotProps) => (
              <View style={style}>
                <PageIcon icon={icon} />
              </View>
            )
          : undefined),
      right: drawAdornment(props.itemRight, item),
      onPress: () => {
        onPress?.();
        props.onItemPress?.(item);
        dismiss();
      },
    };
  };

  return (
    <View style={styles.column}>
      {typeahead && (
        <View style={styles.search}>
          {props.renderTypeAhead ? (
            props.renderTypeAhead({ onFilter, disabled })
          ) : (
            <SearchInputWithItems
              items={items}
              searchKeys={props.searchKeys}
              searchFn={props.typeaheadSearchFn}
              placeholder={props.typeaheadPlaceholder}
              filterResult={onFilter}
            />
          )}
        </View>
      )}
      <SelectFlatList
        data={typeahead ? found : items}
        value={selectedItem && toKey(selectedItem)}
        // By the key: the chosen record may have been loaded anew since.
        itemValueExtractor={toKey}
        itemChecked={isItemSelected}
        renderItem={renderRow}
        keyExtractor={(item: Item) => String(toKey(item))}
        contentContainerStyle={[
          styles.list,
          { paddingBottom: bottom + 8, paddingLeft: left + 8, paddingRight: right + 8 },
        ]}
        ListEmptyComponent={
          <EmptyState
            title={items.length > 0 ? formatMessage({ id: 'matNgSelect.notFoundText' }) : undefined}
            {...props.emptyStateProps}
          />
        }
      />
    </View>
  );
};

const SelectBottomSheetRoot = <Item,>(props: SelectBottomSheetProps<Item>) => {
  const { bottomSheetTitle, bottomSheetProps, bottomSheetScrollable, renderBottomSheet } = props;
  const { ref, present, dismiss } = useBottomSheet();
  return (
    <>
      <BottomSheetBase {...props} onPress={present} />
      <BottomSheet
        {...(bottomSheetScrollable && { contentHeight: false, snapPoints: ['90%'] })}
        title={typeof bottomSheetTitle === 'function' ? bottomSheetTitle() : bottomSheetTitle}
        {...bottomSheetProps}
        ref={ref}
      >
        {renderBottomSheet ? renderBottomSheet({ dismiss }) : <SheetList {...props} dismiss={dismiss} />}
      </BottomSheet>
    </>
  );
};

/** A trigger that opens a sheet of items; a press on a row reports the item and closes the sheet. */
export const SelectBottomSheet = deepMemo(SelectBottomSheetRoot);

const styles = StyleSheet.create({
  column: { flexGrow: 1, flexShrink: 1, minHeight: 0 },
  search: { paddingHorizontal: 16, paddingBottom: 8 },
  list: { flexGrow: 1 },
});
