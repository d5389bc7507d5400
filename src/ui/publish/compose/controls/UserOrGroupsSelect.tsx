import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { extractUserOrGroupsByValue, getUserOrGroupProps } from '@/shared/utils/usersAndGroups';
import { UserOrGroupBottomSheet } from '@/ui/shared/people/UserOrGroupBottomSheet';
import { SelectBase } from '@/ui/shared/selectList/SelectBase';

export interface UserOrGroupsSelectProps
  extends Omit<
    ComponentProps<typeof UserOrGroupBottomSheet>,
    'value' | 'onChange' | 'children' | 'multiple' | 'valueProperty'
  > {
  /** Ids of users and groups. */
  value?: string[] | null;
  onChange: (ids: string[]) => void;
}

const NOBODY: string[] = [];

/** Names the people that were chosen; a press lets the member choose others. */
export const UserOrGroupsSelect = ({
  value,
  onChange,
  disabled,
  users,
  groups,
  ...sheet
}: UserOrGroupsSelectProps) => {
  const { formatList, formatMessage } = useIntl();
  const ids = value ?? NOBODY;
  const names = extractUserOrGroupsByValue({ users, groups, value: ids }).map(
    (item) => getUserOrGroupProps(item).name ?? '',
  );
  return (
    <UserOrGroupBottomSheet
      typeahead
      {...sheet}
      multiple
      valueProperty="id"
      users={users}
      groups={groups}
      value={ids}
      onChange={onChange}
      disabled={disabled}
    >
      {(open) => (
        <SelectBase
          label={formatMessage({ id: 'visibility.selectLabel' })}
          value={formatList(names, { type: 'conjunction' })}
          numberOfLines={2}
          disabled={disabled}
          onPress={open}
          style={styles.field}
        />
      )}
    </UserOrGroupBottomSheet>
  );
};

const styles = StyleSheet.create({ field: { marginHorizontal: 16 } });
