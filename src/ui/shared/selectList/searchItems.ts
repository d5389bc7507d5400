import { defaultFilterFn } from '@/shared/utils/searchItems';

export interface ItemSearchRules<Item> {
  searchKeys?: string[];
  /** Here the item comes first. */
  searchFn?: (item: Item, text: string) => boolean;
}

/** Records are searched in their fields, in any case; a plain text has to contain the search as typed. */
export const searchItems = <Item>(
  items: readonly Item[],
  text: string,
  { searchKeys, searchFn }: ItemSearchRules<Item>,
): readonly Item[] => {
  if (text === '') return items;
  return items.filter((item) => {
    if (typeof item !== 'object' || item === null) return String(item).includes(text);
    return searchFn ? searchFn(item, text) : defaultFilterFn(text, item, searchKeys);
  });
};
