/*
 * Lists tags by path with a checkbox for each, on top of the general select list. Tag ids serve
 * both as row keys and as the selected values, and the typeahead searches in `path`. The
 * select-all handlers are built from the same props and spread over them, so they replace handlers
 * of the same name.
 */
import type { Tag } from '@/shared/records/tag';
import { deepMemo } from '../deepMemo';
import type { ListSlotProps } from '../list/ListItem';
import { selectAllHandlers } from '../pickers/selectAll';
import { NothingFound } from '../selectList/NothingFound';
import { SelectFlatList, type SelectFlatListProps } from '../selectList/SelectFlatList';
import { SelectListItem } from '../selectList/SelectListItem';
import type { SelectRowInfo } from '../selectList/useSelectListProps';
import { TagIcon } from './TagIcon';

/**
 * The omitted props are fixed by the list itself, so a caller cannot set them.
 */
export type TagSelectListProps = Omit<SelectFlatListProps<Tag>, 'renderItem' | 'multiple' | 'typeahead'>;

type RowProps = Pick<SelectRowInfo<Tag>, 'item' | 'isChecked' | 'disabled' | 'onPress'>;

const Row = deepMemo(({ item, isChecked, disabled, onPress }: RowProps) => (
  <SelectListItem
    title={item.path}
    left={({ style }: ListSlotProps) => <TagIcon item={item} style={style} />}
    isChecked={isChecked}
    disabled={disabled}
    onPress={onPress}
    accessibilityLabel={item.path}
    accessibilityRole="checkbox"
    accessibilityState={{ checked: isChecked, disabled: !!disabled }}
    aria-checked={isChecked}
  />
));

/**
 * Passes on just the four fields a row draws, so that changes in the rest of the row info do not
 * reach the memoized `Row`.
 */
const renderRow = ({ item, isChecked, disabled, onPress }: SelectRowInfo<Tag>) => (
  <Row item={item} isChecked={isChecked} disabled={disabled} onPress={onPress} />
);
const toId = ({ id }: Tag) => id;
const TYPEAHEAD = { searchKeys: ['path'], ListEmptyComponent: NothingFound };

/** A searchable list in which several tags can be chosen. */
export const TagSelectList = deepMemo((props: TagSelectListProps) => (
  <SelectFlatList<Tag>
    {...props}
    {...selectAllHandlers({
      ...props,
      multiple: !!props.onChange,
      // Reads the caller's whole `data`, whatever is typed in the search.
      getValues: () => props.data.map(toId),
    })}
    multiple
    keyExtractor={toId}
    itemValueExtractor={toId}
    renderItem={renderRow}
    typeahead={TYPEAHEAD}
  />
));
