import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { BlockTitle } from '@/ui/shared/BlockTitle';
import { deepMemo } from '@/ui/shared/deepMemo';
import { UserOrGroupsSelect, type UserOrGroupsSelectProps } from '../controls/UserOrGroupsSelect';

/** Who hears of what happens to the post. */
export const Watchers = deepMemo((props: UserOrGroupsSelectProps) => {
  const { formatMessage } = useIntl();
  return (
    <View style={styles.block}>
      <BlockTitle left="notifications" title={formatMessage({ id: 'compose.watchers.title' })} />
      <UserOrGroupsSelect {...props} />
    </View>
  );
});

const styles = StyleSheet.create({ block: { paddingBottom: 12 } });
