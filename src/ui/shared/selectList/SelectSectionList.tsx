import type { Ref } from 'react';
import { type SectionList as NativeSectionList, type StyleProp, View, type ViewStyle } from 'react-native';
import { deepMemo } from '../deepMemo';
import { SectionList, type SectionListProps } from '../list/SectionList';
import type { SelectListHeaderProps } from './SelectListHeader';
import { SectionTypeahead, type SectionTypeaheadProps } from './Typeahead';
import { useFilteredList, type WhenNothingFound } from './useFilteredList';
import { type SelectListProps, useSelectListProps } from './useSelectListProps';

export interface SelectSectionListProps<Item, Section extends { data: readonly Item[] }>
  extends SelectListProps<Item>,
    Omit<SelectListHeaderProps, 'disabled'>,
    Omit<SectionListProps<Item, Section>, keyof SelectListProps<Item> | 'sections' | 'ref'> {
  /** Reaches the toolkit's list. */
  ref?: Ref<NativeSectionList<Item, Section>>;
  sections: readonly Section[];
  typeahead?: boolean | (Partial<SectionTypeaheadProps<Item, Section>> & WhenNothingFound);
  selectListContainerStyle?: StyleProp<ViewStyle>;
}

const SelectSectionListRoot = <Item, Section extends { data: readonly Item[] }>({
  sections,
  ...props
}: SelectSectionListProps<Item, Section>) => {
  const { list, shown, header, search, columnStyle } = useFilteredList(
    sections,
    useSelectListProps<Item, typeof props>(props),
  );
  return (
    <View style={columnStyle}>
      {search && <SectionTypeahead {...search} sections={sections} />}
      {header}
      <SectionList {...list} sections={shown} />
    </View>
  );
};

/** A sectioned list whose rows can be checked. */
export const SelectSectionList = deepMemo(SelectSectionListRoot);
