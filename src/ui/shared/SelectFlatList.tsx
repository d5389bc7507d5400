/*
 * Joins a search field, a header and a list whose rows can be selected. `useSelectListProps`
 * prepares the props, `useFilteredList` turns the data into the rows to show and the header, and
 * what is left goes to `FlatList`.
 */
import type { Ref } from 'react';
import { type FlatList as NativeFlatList, type StyleProp, View, type ViewStyle } from 'react-native';
import { deepMemo } from './deepMemo';
import { FlatList, type FlatListProps } from './FlatList';
import type { SelectListHeaderProps } from './SelectListHeader';
import { selectListStyles, useFilteredList } from './selectList/useFilteredList';
import { Typeahead, type TypeaheadProps } from './Typeahead';
import { type SelectListProps, useSelectListProps } from './useSelectListProps';

export interface SelectFlatListProps<Item>
  extends SelectListProps<Item>,
    Omit<SelectListHeaderProps, 'disabled'>,
    Omit<FlatListProps<Item>, keyof SelectListProps<Item> | 'data' | 'ref'> {
  /** Reaches the toolkit's list. */
  ref?: Ref<NativeFlatList<Item>>;
  /**
   * The whole list: the search field gets all of it, while `FlatList` gets only `shown`.
   */
  data: readonly Item[];
  typeahead?: boolean | Partial<TypeaheadProps<Item>>;
  selectListContainerStyle?: StyleProp<ViewStyle>;
}

/**
 * A plain generic function, so that the type of `Item` ties the data to the callbacks.
 */
const SelectFlatListRoot = <Item,>(props: SelectFlatListProps<Item>) => {
  // What is named here serves the search, the header or the container, and so stays out of `list`,
  // which is spread onto `FlatList`.
  const {
    data,
    typeahead,
    onSelectAll,
    onClearAll,
    selectAllProps,
    clearAllProps,
    selectListContainerStyle,
    ...list
  } = useSelectListProps<Item, SelectFlatListProps<Item>>(props);
  const { disabled } = props;
  const { shown, hasSearch, header, searchProps } = useFilteredList(data, {
    typeahead,
    disabled,
    onSelectAll,
    onClearAll,
    selectAllProps,
    clearAllProps,
  });
  return (
    <View style={[selectListStyles.column, selectListContainerStyle]}>
      {hasSearch && <Typeahead style={selectListStyles.search} {...searchProps} data={data} />}
      {header}
      <FlatList {...list} data={shown} />
    </View>
  );
};

/** A list whose rows can be checked. */
export const SelectFlatList = deepMemo(SelectFlatListRoot);
