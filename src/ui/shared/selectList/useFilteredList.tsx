import { type ComponentType, useState } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { type SelectListHeaderProps, useSelectListHeader } from './SelectListHeader';

export interface WhenNothingFound {
  /** Stands for the rows when a search has found none. */
  ListEmptyComponent?: ComponentType;
}

interface Options extends SelectListHeaderProps {
  /** Own props of the search field, or only that there is one. */
  typeahead?: boolean | ({ onChangeText?: (text: string) => void } & WhenNothingFound);
  selectListContainerStyle?: StyleProp<ViewStyle>;
}

/** What the flat and the sectioned select list share: the rows found, and a header over the full list only. */
export const useFilteredList = <Rows, Props extends Options>(rows: Rows, props: Props) => {
  const { typeahead, onSelectAll, onClearAll, selectAllProps, clearAllProps, ...rest } = props;
  const { selectListContainerStyle, ...list } = rest;
  const { disabled } = props;
  const [found, setFound] = useState(rows);
  // Kept here: while the list is disabled there is no field, and it comes back with the rows it stands for.
  const [searchText, setSearchText] = useState('');
  const header = useSelectListHeader({ onSelectAll, onClearAll, selectAllProps, clearAllProps });
  const { ListEmptyComponent, ...fieldProps } = typeof typeahead === 'object' ? typeahead : {};
  const hasSearch = !!typeahead && !disabled;
  return {
    list: { ListEmptyComponent: hasSearch && searchText ? ListEmptyComponent : undefined, ...list },
    shown: hasSearch ? found : rows,
    header: disabled || searchText ? null : header,
    /** Props of the search field, when there is one. */
    search: hasSearch && {
      style: styles.search,
      firstText: searchText,
      ...fieldProps,
      onFilter: setFound,
      onChangeText: (text: string) => {
        setSearchText(text);
        fieldProps.onChangeText?.(text);
      },
    },
    columnStyle: [styles.column, selectListContainerStyle],
  };
};

const styles = StyleSheet.create({
  // Fills a sheet of fixed height, and is as high as its rows in one that follows its content.
  column: { flexGrow: 1, flexShrink: 1, minHeight: 0 },
  search: { marginHorizontal: 16, marginBottom: 8 },
});
