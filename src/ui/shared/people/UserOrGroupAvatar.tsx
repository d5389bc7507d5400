import { View } from 'react-native';
import type { User } from '@/shared/records/user';
import { deepMemo } from '../deepMemo';
import { PageIcon } from '../icon/PageIcon';
import { OnlineIndicator } from './OnlineIndicator';

interface Props {
  user: Pick<User, 'icon'>;
  size?: number;
  isOnline?: boolean;
  isAway?: boolean;
  hideOnlineStatus?: boolean;
}

/** A member's picture with the dot of presence. */
export const UserOrGroupAvatar = deepMemo(
  ({ user, size = 32, isOnline = false, isAway = false, hideOnlineStatus }: Props) => (
    <View style={{ width: size, height: size }}>
      <PageIcon icon={user.icon} size={size} />
      {!hideOnlineStatus && <OnlineIndicator size={size} isOnline={isOnline} isAway={isAway} />}
    </View>
  ),
);
