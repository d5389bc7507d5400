import { defaultFilterFn } from '@/shared/utils/searchItems';

export interface SearchRules<Item> {
  /** A row stays when the answer is true, or when there is none. */
  searchFn?: (text: string, item: Item) => unknown;
  /** Dotted paths of the fields that are searched. */
  searchKeys?: string[];
}

export const filterRows = <Item>(
  rows: readonly Item[],
  text: string,
  { searchFn, searchKeys }: SearchRules<Item>,
): readonly Item[] => {
  if (text === '') return rows;
  return rows.filter((item) => {
    const answer = searchFn ? searchFn(text, item) : defaultFilterFn(text, item, searchKeys);
    return answer === undefined || answer === null || !!answer;
  });
};

export const filterSections = <Item, Section extends { data: readonly Item[] }>(
  sections: readonly Section[],
  text: string,
  { hideSectionIfEmpty, ...rules }: SearchRules<Item> & { hideSectionIfEmpty?: boolean },
): readonly Section[] => {
  if (text === '') return sections;
  const filtered = sections.map((section) => ({ ...section, data: filterRows(section.data, text, rules) }));
  return hideSectionIfEmpty ? filtered.filter(({ data }) => data.length > 0) : filtered;
};
