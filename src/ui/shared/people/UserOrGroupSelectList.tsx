import { type ReactNode, useCallback, useMemo } from 'react';
import { useIntl } from '@/i18n/useIntl';
import type { Member } from '@/shared/records/member';
import type { UserGroup } from '@/shared/records/userGroup';
import { getUserOrGroupProps, isUserGroup, type UserOrGroup } from '@/shared/utils/usersAndGroups';
import { useAppSelector } from '@/store/core/hooks';
import { onlineMembersSelectors } from '@/store/workspace/onlineMembers/slice';
import { deepMemo } from '../deepMemo';
import type { ListSlotProps } from '../list/ListItem';
import { ListSubheader } from '../list/ListSection';
import { selectAllHandlers } from '../pickers/selectAll';
import { NothingFound } from '../selectList/NothingFound';
import { SelectListItem } from '../selectList/SelectListItem';
import { SelectSectionList, type SelectSectionListProps } from '../selectList/SelectSectionList';
import type { SelectRowInfo } from '../selectList/useSelectListProps';
import { UserOrGroupItem } from './UserOrGroupItem';

interface UserOrGroupSection {
  title: ReactNode;
  data: readonly UserOrGroup[];
}

type ListProps = SelectSectionListProps<UserOrGroup, UserOrGroupSection>;

export interface UserOrGroupSelectListProps extends Omit<ListProps, 'sections' | 'renderItem' | 'typeahead'> {
  users: readonly Member[];
  groups: readonly UserGroup[];
  /** Without them: the users, then the groups. */
  sections?: readonly UserOrGroupSection[];
  /** The field that stands for a user or group in the value. */
  valueProperty?: string;
  renderItem?: ListProps['renderItem'];
  /** Shows a search field. */
  typeahead?: boolean;
}

type RowProps = Pick<SelectRowInfo<UserOrGroup>, 'item' | 'isChecked' | 'disabled' | 'onPress'> & {
  isOnline: boolean;
};

const Row = deepMemo(({ item, isOnline, ...rest }: RowProps) => (
  <SelectListItem
    {...rest}
    title={getUserOrGroupProps(item).name}
    left={({ style }: ListSlotProps) => (
      <UserOrGroupItem
        item={item}
        isOnline={isOnline}
        isAway={!isUserGroup(item) && !!item.user.statusAway}
        style={style}
      />
    )}
  />
));

const renderHeader = ({ section }: { section: UserOrGroupSection }) => (
  <ListSubheader>{section.title}</ListSubheader>
);
// The same one each time: the sections are made anew only for others.
const NOBODY: [] = [];
const toKey = (item: UserOrGroup) => getUserOrGroupProps(item).id;
const TYPEAHEAD = {
  searchKeys: ['user.name', 'name'],
  hideSectionIfEmpty: true,
  ListEmptyComponent: NothingFound,
};

/** A list of members, who are online or not, and groups. */
export const UserOrGroupSelectList = deepMemo(
  ({
    users = NOBODY,
    groups = NOBODY,
    sections,
    valueProperty = 'id',
    itemValueExtractor,
    renderItem,
    typeahead = false,
    ...rest
  }: UserOrGroupSelectListProps) => {
    const intl = useIntl();
    const present = useAppSelector(onlineMembersSelectors.all);
    const onlineIds = useMemo(() => new Set(present.map(({ id }) => id)), [present]);
    const ownSections = useMemo<UserOrGroupSection[]>(
      () => [
        { title: intl.formatMessage({ id: 'users' }), data: users },
        { title: intl.formatMessage({ id: 'groups' }), data: groups },
      ],
      [users, groups, intl],
    );
    const readValue = useCallback(
      (item: UserOrGroup) => (getUserOrGroupProps(item) as Record<string, unknown>)[valueProperty],
      [valueProperty],
    );
    const renderRow = useCallback(
      ({ item, isChecked, disabled, onPress }: SelectRowInfo<UserOrGroup>) => (
        <Row
          item={item}
          isOnline={!isUserGroup(item) && onlineIds.has(item.user.id)}
          isChecked={isChecked}
          disabled={disabled}
          onPress={onPress}
        />
      ),
      [onlineIds],
    );
    const toValue = itemValueExtractor ?? readValue;
    return (
      <SelectSectionList<UserOrGroup, UserOrGroupSection>
        renderSectionHeader={renderHeader}
        keyExtractor={toKey}
        {...rest}
        {...selectAllHandlers({ ...rest, getValues: () => [...users, ...groups].map(toValue) })}
        sections={sections ?? ownSections}
        itemValueExtractor={toValue}
        renderItem={renderItem ?? renderRow}
        typeahead={typeahead && TYPEAHEAD}
      />
    );
  },
);
