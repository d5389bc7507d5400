import { type ComponentProps, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { extractUserOrGroupsByValue, getUserOrGroupProps } from '@/shared/utils/usersAndGroups';
import { BlockTitle } from '@/ui/shared/BlockTitle';
import { deepMemo } from '@/ui/shared/deepMemo';
import { UserOrGroupBottomSheet } from '@/ui/shared/people/UserOrGroupBottomSheet';
import { SelectBase } from '@/ui/shared/selectList/SelectBase';

type SheetProps = ComponentProps<typeof UserOrGroupBottomSheet>;

interface Props extends Omit<SheetProps, 'value' | 'onChange' | 'children' | 'multiple' | 'valueProperty'> {
  /** Ids of users and groups. */
  value?: string[] | null;
  onChange: (ids: string[]) => void;
}

const NOBODY: string[] = [];

/** Who hears of what happens to the post. */
export const Watchers = deepMemo(({ value, onChange, disabled, users, groups, ...sheet }: Props) => {
  const { formatList, formatMessage } = useIntl();
  const ids = value ?? NOBODY;
  const names = useMemo(
    () =>
      extractUserOrGroupsByValue({ users, groups, value: ids }).map(
        (item) => getUserOrGroupProps(item).name ?? '',
      ),
    [users, groups, ids],
  );
  return (
    <View>
      <BlockTitle left="notifications" title={formatMessage({ id: 'compose.watchers.title' })} />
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
    </View>
  );
});

const styles = StyleSheet.create({ field: { marginHorizontal: 16, marginBottom: 12 } });
