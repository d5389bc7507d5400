import { AuthorizationStatus, getMessaging, requestPermission } from '@react-native-firebase/messaging';
import { MessagingUserPermissionStatus } from './MessagingUserPermissionStatus';
import type { PermissionName, Permissions } from './Permissions';

const { AUTHORIZED, DENIED } = MessagingUserPermissionStatus;

const request = async (name: PermissionName) => {
  // The photo library asks by itself, when the first picture is saved.
  if (name === 'savePhotos') return AUTHORIZED;
  const status = await requestPermission(getMessaging());
  return status === AuthorizationStatus.AUTHORIZED || status === AuthorizationStatus.PROVISIONAL
    ? AUTHORIZED
    : DENIED;
};

// iOS cannot be asked without asking the member.
export const permissions: Permissions = { request, check: request };
