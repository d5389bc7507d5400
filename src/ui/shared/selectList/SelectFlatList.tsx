import type { Ref } from 'react';
import { type FlatList as NativeFlatList, type StyleProp, View, type ViewStyle } from 'react-native';
import { deepMemo } from '../deepMemo';
import { FlatList, type FlatListProps } from '../list/FlatList';
import type { SelectListHeaderProps } from './SelectListHeader';
import { Typeahead, type TypeaheadProps } from './Typeahead';
import { useFilteredList, type WhenNothingFound } from './useFilteredList';
import { type SelectListProps, useSelectListProps } from './useSelectListProps';

export interface SelectFlatListProps<Item>
  extends SelectListProps<Item>,
    Omit<SelectListHeaderProps, 'disabled'>,
    Omit<FlatListProps<Item>, keyof SelectListProps<Item> | 'data' | 'ref'> {
  /** Reaches the toolkit's list. */
  ref?: Ref<NativeFlatList<Item>>;
  data: readonly Item[];
  typeahead?: boolean | (Partial<TypeaheadProps<Item>> & WhenNothingFound);
  selectListContainerStyle?: StyleProp<ViewStyle>;
}

const SelectFlatListRoot = <Item,>({ data, ...props }: SelectFlatListProps<Item>) => {
  const { list, shown, header, search, columnStyle } = useFilteredList(
    data,
    useSelectListProps<Item, typeof props>(props),
  );
  return (
    <View style={columnStyle}>
      {search && <Typeahead {...search} data={data} />}
      {header}
      <FlatList {...list} data={shown} />
    </View>
  );
};

/** A list whose rows can be checked. */
export const SelectFlatList = deepMemo(SelectFlatListRoot);
