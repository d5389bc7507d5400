import { useEffect, useState } from 'react';
import { deepMemo } from '../deepMemo';
import { SearchInput, type SearchInputProps } from '../textInput/SearchInput';
import { type ItemSearchRules, searchItems } from './searchItems';

interface SearchInputWithItemsProps<Item> extends SearchInputProps, ItemSearchRules<Item> {
  items: readonly Item[];
  filterResult: (items: readonly Item[]) => void;
}

const SearchInputWithItemsRoot = <Item,>({
  items,
  searchKeys,
  searchFn,
  filterResult,
  onChangeText,
  ...rest
}: SearchInputWithItemsProps<Item>) => {
  const [text, setText] = useState('');
  // Items that arrive while the sheet is open are searched too.
  // biome-ignore lint/correctness/useExhaustiveDependencies: an inline search function is no new search
  useEffect(() => filterResult(searchItems(items, text, { searchKeys, searchFn })), [items, text]);
  return (
    <SearchInput
      {...rest}
      onChangeText={(next) => {
        setText(next);
        onChangeText?.(next);
      }}
    />
  );
};

/** A search field that filters a list of items. */
export const SearchInputWithItems = deepMemo(SearchInputWithItemsRoot);
