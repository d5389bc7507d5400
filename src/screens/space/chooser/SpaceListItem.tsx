import type { Space } from '@/shared/records/space';
import { deepMemo } from '@/ui/shared/deepMemo';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { ListItem, type ListItemProps } from '@/ui/shared/list/ListItem';
import { SpaceAvatar } from './SpaceAvatar';

interface Props extends Pick<ListItemProps, 'accessibilityActions' | 'onAccessibilityAction'> {
  space: Space;
  /** The current space, which cannot be chosen again. */
  active?: boolean;
  onPress?: () => void;
}

const doNothing = () => {};

export const SpaceListItem = deepMemo(({ space, active = false, onPress = doNothing, ...rest }: Props) => (
  <ListItem
    {...rest}
    // The current space cannot be pressed, and has its actions all the same.
    accessible
    title={space.name}
    left={() => <SpaceAvatar space={space} size={32} />}
    right={active ? ({ color }) => <TlWebIcon name="close-conversation" color={color} /> : undefined}
    onPress={active ? undefined : onPress}
    aria-current={active || undefined}
  />
));
