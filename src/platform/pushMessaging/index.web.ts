import { browserDevice } from '../browserDevice';
import { permissions } from '../permissions';
import { MessagingUserPermissionStatus } from '../permissions/MessagingUserPermissionStatus';
import type { PushData, PushMessaging } from './PushMessaging';

const listen = (event: string) => (listener: (data: PushData) => void) => {
  const hear = ({ detail }: Event & { detail?: PushData }) => {
    if (detail) listener(detail);
  };
  window.addEventListener(event, hear);
  return () => window.removeEventListener(event, hear);
};

// Counted, so that a token that was deleted is never handed out again.
let issued = 0;
let token: string | undefined;

/**
 * No push reaches a page of its own accord. The page can play the phone: it grants the permission through
 * `tallowmereDevice` and sends a notification as the event "tallowmere:push" (the app is in front) or
 * "tallowmere:push-opened" (opened from the background), whose `detail` holds the data.
 */
export const pushMessaging: PushMessaging = {
  requestPermission: () => permissions.request('notifications'),
  checkPermission: () => permissions.check('notifications'),
  getToken: async () => {
    if ((await permissions.check('notifications')) !== MessagingUserPermissionStatus.AUTHORIZED)
      return undefined;
    token ??= `browser-${++issued}`;
    return token;
  },
  deleteToken: async () => {
    token = undefined;
  },
  onMessage: listen('tallowmere:push'),
  onNotificationOpened: listen('tallowmere:push-opened'),
  getLaunchData: async () => browserDevice().launchNotification,
  registerBackgroundHandler: () => {},
};
