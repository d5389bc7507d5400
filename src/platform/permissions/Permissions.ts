import type { MessagingUserPermissionStatus } from './MessagingUserPermissionStatus';

export type PermissionName = 'notifications' | 'savePhotos';

/** Nothing when the system says neither yes nor no. What needs no question is answered at once. */
export type PermissionAnswer =
  MessagingUserPermissionStatus | Promise<MessagingUserPermissionStatus | undefined>;

export interface Permissions {
  request: (name: PermissionName) => PermissionAnswer;
  check: (name: PermissionName) => PermissionAnswer;
}
