import { useCallback, useState } from 'react';
import { StyleSheet } from 'react-native';
import { isDeepEqual } from '@/shared/utils/isDeepEqual';
import type { SelectListHeaderProps } from '../SelectListHeader';
import { useSelectListHeader } from '../SelectListHeader';

interface Options extends SelectListHeaderProps {
  /** Own props of the search field, or only that there is one. */
  typeahead?: boolean | { onChangeText?: (text: string) => void };
}

/** What the flat and the sectioned select list share: the rows found, and a header over the full list only. */
export const useFilteredList = <Rows,>(rows: Rows, options: Options) => {
  const { typeahead, disabled } = options;
  const [found, setFound] = useState(rows);
  const [isSearching, setIsSearching] = useState(false);
  const header = useSelectListHeader(options);
  const fieldProps = typeof typeahead === 'object' ? typeahead : undefined;
  const onFilter = useCallback(
    // A caller's inline search function filters on each rendering; equal rows must not cause another one.
    (next: Rows) => setFound((shown) => (isDeepEqual(shown, next) ? shown : next)),
    [],
  );
  return {
    shown: typeahead ? found : rows,
    hasSearch: !!typeahead && !disabled,
    header: disabled || isSearching ? null : header,
    searchProps: {
      ...fieldProps,
      onFilter,
      onChangeText: (text: string) => {
        setIsSearching(text !== '');
        fieldProps?.onChangeText?.(text);
      },
    },
  };
};

export const selectListStyles = StyleSheet.create({
  // Fills a sheet of fixed height, and is as high as its rows in one that follows its content.
  column: { flexGrow: 1, flexShrink: 1, minHeight: 0 },
  search: { marginHorizontal: 8, marginBottom: 8 },
});
