import { browserDevice } from '../browserDevice';
import { MessagingUserPermissionStatus } from './MessagingUserPermissionStatus';
import type { PermissionName, Permissions } from './Permissions';

const { AUTHORIZED, DENIED } = MessagingUserPermissionStatus;

const read = async (name: PermissionName) => {
  const answer = browserDevice().permissions?.[name];
  if (answer) return answer === 'granted' ? AUTHORIZED : DENIED;
  // Downloads need no leave; notifications never arrive here.
  return name === 'savePhotos' ? AUTHORIZED : undefined;
};

/** The page answers for the member, so that tests can choose. */
export const permissions: Permissions = { request: read, check: read };
