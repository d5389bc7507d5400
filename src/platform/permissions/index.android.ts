import { PermissionsAndroid, Platform } from 'react-native';
import { MessagingUserPermissionStatus } from './MessagingUserPermissionStatus';
import type { Permissions } from './Permissions';

const { AUTHORIZED, DENIED } = MessagingUserPermissionStatus;
const { POST_NOTIFICATIONS, WRITE_EXTERNAL_STORAGE } = PermissionsAndroid.PERMISSIONS;

// In version 33 the system began to ask for notifications and stopped asking for saved pictures.
const isSince33 = () => Number(Platform.Version) >= 33;
const NEEDS = {
  notifications: { permission: POST_NOTIFICATIONS, isNeeded: isSince33 },
  savePhotos: { permission: WRITE_EXTERNAL_STORAGE, isNeeded: () => !isSince33() },
};

const ANSWERS: Partial<Record<string, MessagingUserPermissionStatus>> = {
  granted: AUTHORIZED,
  denied: DENIED,
  never_ask_again: DENIED,
};

export const permissions: Permissions = {
  request: async (name) => {
    const { permission, isNeeded } = NEEDS[name];
    return isNeeded() ? ANSWERS[await PermissionsAndroid.request(permission)] : AUTHORIZED;
  },
  check: async (name) => {
    const { permission, isNeeded } = NEEDS[name];
    return !isNeeded() || (await PermissionsAndroid.check(permission)) ? AUTHORIZED : DENIED;
  },
};
