import { useEffect, useState } from 'react';
import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '../deepMemo';
import { PaperSearchbar, type PaperSearchbarProps } from '../textInput/PaperSearchbar';
import { filterRows, filterSections, type SearchRules } from './filterRows';

interface FieldProps extends Omit<PaperSearchbarProps, 'value' | 'onChangeText'> {
  /** A non-empty text is the caller's: typed text must come back through it. */
  value?: string;
  /** What the field begins with; from then on the text is the member's. */
  firstText?: string;
  onChangeText?: (text: string) => void;
}

export interface TypeaheadProps<Item> extends FieldProps, SearchRules<Item> {
  data: readonly Item[];
  onFilter: (rows: readonly Item[]) => void;
}

export interface SectionTypeaheadProps<Item, Section> extends FieldProps, SearchRules<Item> {
  sections: readonly Section[];
  onFilter: (sections: readonly Section[]) => void;
  hideSectionIfEmpty?: boolean;
}

const useSearchField = ({ value, firstText = '', onChangeText, placeholder, ...rest }: FieldProps) => {
  const intl = useIntl();
  const [text, setText] = useState(value ?? firstText);
  useEffect(() => {
    if (value) setText(value);
  }, [value]);
  const change = (next: string) => {
    onChangeText?.(next);
    setText(next);
  };
  const field = (
    <PaperSearchbar
      {...rest}
      placeholder={placeholder ?? intl.formatMessage({ id: 'search' })}
      value={value || text}
      onChangeText={change}
    />
  );
  return [value || text, field] as const;
};

const RowTypeahead = <Item,>({ data, onFilter, searchFn, searchKeys, ...rest }: TypeaheadProps<Item>) => {
  const [text, field] = useSearchField(rest);
  // biome-ignore lint/correctness/useExhaustiveDependencies: who listens does not change what is found
  useEffect(
    () => onFilter(filterRows(data, text, { searchFn, searchKeys })),
    [data, text, searchFn, searchKeys],
  );
  return field;
};

const SectionTypeaheadRoot = <Item, Section extends { data: readonly Item[] }>({
  sections,
  onFilter,
  searchFn,
  searchKeys,
  hideSectionIfEmpty,
  ...rest
}: SectionTypeaheadProps<Item, Section>) => {
  const [text, field] = useSearchField(rest);
  // biome-ignore lint/correctness/useExhaustiveDependencies: who listens does not change what is found
  useEffect(
    () => onFilter(filterSections(sections, text, { searchFn, searchKeys, hideSectionIfEmpty })),
    [sections, text, searchFn, searchKeys, hideSectionIfEmpty],
  );
  return field;
};

/** A search field that filters the rows of a list. */
export const Typeahead = deepMemo(RowTypeahead);
export const SectionTypeahead = deepMemo(SectionTypeaheadRoot);
