import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { containsTerm } from '@/shared/utils/searchItems';
import { deepMemo } from '../deepMemo';
import { EmptyState } from '../feedback/EmptyState';
import { SearchInput } from '../textInput/SearchInput';
import { UserOrGroupSelectList, type UserOrGroupSelectListProps } from './UserOrGroupSelectList';

interface Props extends UserOrGroupSelectListProps {
  placeholderLabel?: string;
}

const NO_PEOPLE: number = require('../../../../assets/pictures/no-people.png');

/** A search field above the list of members and groups. */
export const UserOrGroupSelect = deepMemo(({ users, groups, placeholderLabel, ...list }: Props) => {
  const intl = useIntl();
  const [text, setText] = useState('');
  const found = useMemo(() => {
    const contains = (name: string | undefined) => !!name && containsTerm(name, text);
    return {
      users: users.filter(({ user }) => contains(user.name)),
      groups: groups.filter(({ name }) => contains(name)),
    };
  }, [users, groups, text]);
  return (
    <View style={styles.column}>
      <SearchInput
        placeholder={placeholderLabel ?? intl.formatMessage({ id: 'user-like-select.placeholder' })}
        onChangeText={setText}
      />
      {found.users.length + found.groups.length > 0 ? (
        <UserOrGroupSelectList {...list} {...found} />
      ) : (
        <EmptyState imageSource={NO_PEOPLE} title={intl.formatMessage({ id: 'user-like-select.noItems' })} />
      )}
    </View>
  );
});

const styles = StyleSheet.create({ column: { flexGrow: 1, flexShrink: 1, minHeight: 0, gap: 8 } });
