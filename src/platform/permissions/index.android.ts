import { type Permission, PermissionsAndroid, Platform } from 'react-native';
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

const ask = async (permission: Permission) => ANSWERS[await PermissionsAndroid.request(permission)];

export const permissions: Permissions = {
  request: (name) => {
    const { permission, isNeeded } = NEEDS[name];
    return isNeeded() ? ask(permission) : AUTHORIZED;
  },
  check: async (name) => {
    const { permission, isNeeded } = NEEDS[name];
    return !isNeeded() || (await PermissionsAndroid.check(permission)) ? AUTHORIZED : DENIED;
  },
};
