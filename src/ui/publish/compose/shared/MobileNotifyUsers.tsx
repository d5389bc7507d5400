import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { Member } from '@/shared/records/member';
import type { UserGroup } from '@/shared/records/userGroup';
import { extractUserOrGroupsByValue, getUserOrGroupProps } from '@/shared/utils/usersAndGroups';
import { deepMemo } from '@/ui/shared/deepMemo';
import { UserOrGroupBottomSheet } from '@/ui/shared/people/UserOrGroupBottomSheet';
import { SelectBase } from '@/ui/shared/selectList/SelectBase';
import { PaperHelperText } from '@/ui/shared/textInput/PaperHelperText';
import type { ComposeFieldProps } from './ComposeFieldProps';

type SheetProps = Omit<
  ComponentProps<typeof UserOrGroupBottomSheet>,
  keyof ComposeFieldProps<string[]> | 'children' | 'multiple' | 'valueProperty'
>;

interface Props extends ComposeFieldProps<string[]>, SheetProps {
  users: readonly Member[];
  groups: readonly UserGroup[];
}

const NOBODY: string[] = [];

/** Who is reminded on their phone when it is time to publish the post. */
export const MobileNotifyUsers = deepMemo(
  ({ value, onChange, onBlur: _noText, name: _field, formRef, disabled, users, groups, ...sheet }: Props) => {
    const { formatMessage, formatList } = useIntl();
    const ids = value ?? NOBODY;
    const names = extractUserOrGroupsByValue({ users, groups, value: ids }).map(
      (item) => getUserOrGroupProps(item).name ?? '',
    );
    return (
      <View>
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
        <PaperHelperText>
          {formatMessage({ id: 'compose.instagram.mobileNotifyUsers.helperText' })}
        </PaperHelperText>
      </View>
    );
  },
);

const styles = StyleSheet.create({ field: { marginHorizontal: 16 } });
