import type { MessagingUserPermissionStatus } from './MessagingUserPermissionStatus';

export type PermissionName = 'notifications' | 'savePhotos';

/** Both answer nothing when the system says neither yes nor no. */
export interface Permissions {
  request: (name: PermissionName) => Promise<MessagingUserPermissionStatus | undefined>;
  check: (name: PermissionName) => Promise<MessagingUserPermissionStatus | undefined>;
}
