import { AuthorizationStatus, getMessaging, requestPermission } from '@react-native-firebase/messaging';
import { MessagingUserPermissionStatus } from './MessagingUserPermissionStatus';
import type { Permissions } from './Permissions';

const { AUTHORIZED, DENIED } = MessagingUserPermissionStatus;

const askForNotifications = async () => {
  const status = await requestPermission(getMessaging());
  return status === AuthorizationStatus.AUTHORIZED || status === AuthorizationStatus.PROVISIONAL
    ? AUTHORIZED
    : DENIED;
};

// The photo library asks by itself, when the first picture is saved.
const request: Permissions['request'] = (name) =>
  name === 'savePhotos' ? AUTHORIZED : askForNotifications();

// iOS cannot be asked without asking the member.
export const permissions: Permissions = { request, check: request };
