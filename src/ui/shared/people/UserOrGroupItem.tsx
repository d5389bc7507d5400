import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { getUserOrGroupProps, isUserGroup, type UserOrGroup } from '@/shared/utils/usersAndGroups';
import { deepMemo } from '../deepMemo';
import { PageIcon } from '../icon/PageIcon';
import { Text } from '../Text';
import { UserOrGroupAvatar } from './UserOrGroupAvatar';

interface Props {
  item: UserOrGroup;
  size?: number;
  showLabel?: boolean;
  style?: StyleProp<ViewStyle>;
  isOnline?: boolean;
  isAway?: boolean;
}

/** One member or group: the picture and, if wanted, the name. Groups have no presence. */
export const UserOrGroupItem = deepMemo(({ item, size = 32, showLabel, style, isOnline, isAway }: Props) => (
  <View style={[styles.row, style]}>
    {isUserGroup(item) ? (
      <PageIcon icon={item.icon} size={size} />
    ) : (
      <UserOrGroupAvatar user={item.user} size={size} isOnline={isOnline} isAway={isAway} />
    )}
    {showLabel && (
      <Text variant="bodyMedium" numberOfLines={1} style={styles.name}>
        {getUserOrGroupProps(item).name}
      </Text>
    )}
  </View>
));

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flexShrink: 1 },
});
