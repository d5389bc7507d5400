import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { ChannelOrGroup, SocialProfile } from '@/shared/records/profile';
import { deepMemo } from '../deepMemo';
import { PageIcon } from '../icon/PageIcon';
import { Text } from '../Text';
import { SnAvatar } from './SnAvatar';

/** A channel belongs to a network, a group does not. */
const isChannel = (item: ChannelOrGroup): item is SocialProfile => 'network' in item;

export const ChannelOrGroupIcon = ({ item, size }: { item: ChannelOrGroup; size: number }) =>
  isChannel(item) ? (
    <SnAvatar icon={item.icon} network={item.network} size={size} />
  ) : (
    <PageIcon icon={item.icon} size={size} />
  );

interface Props {
  profile: ChannelOrGroup;
  size?: number;
  showLabel?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** One channel or channel group: its icon and, if wanted, its name. */
export const ChannelOrGroupItem = deepMemo(({ profile, size = 32, showLabel, style }: Props) => (
  <View style={[styles.row, style]}>
    <ChannelOrGroupIcon item={profile} size={size} />
    {showLabel && (
      <Text variant="bodyMedium" numberOfLines={1} style={styles.name}>
        {profile.name}
      </Text>
    )}
  </View>
));

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flexShrink: 1 },
});
