import { StyleSheet, View, type ViewProps } from 'react-native';
import type { PageIcon as PageIconRecord } from '@/shared/records/pageIcon';
import { AVATAR_DEFAULT_SIZE } from '../Avatar';
import { deepMemo } from '../deepMemo';
import { PageIcon } from '../icon/PageIcon';
import { SnIcon } from './SnIcon';

interface Props extends ViewProps {
  icon?: PageIconRecord;
  network: string;
  size?: number;
}

// Callers may pass a whole channel, whose own fields mean nothing to a view.
const VIEW_PROPS = /^(on[A-Z]|accessib|aria-|pointerEvents$|testID$|hitSlop$|role$)/;
const pickViewProps = (props: object): ViewProps =>
  Object.fromEntries(Object.entries(props).filter(([name]) => VIEW_PROPS.test(name)));

/** A channel's picture with the badge of its network. */
export const SnAvatar = deepMemo(({ icon, network, size = AVATAR_DEFAULT_SIZE, style, ...rest }: Props) => (
  <View {...pickViewProps(rest)} style={[styles.avatar, { minHeight: size, minWidth: size }, style]}>
    <PageIcon icon={icon} size={size} />
    <SnIcon
      socialNetwork={network}
      background="round"
      size={size / 2}
      allowFontScaling={false}
      containerStyle={styles.badge}
    />
  </View>
));

const styles = StyleSheet.create({
  avatar: { alignSelf: 'flex-start' },
  badge: { position: 'absolute', right: 0, bottom: 0 },
});
