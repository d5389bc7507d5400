import {
  deleteToken,
  getInitialNotification,
  getMessaging,
  getToken,
  isDeviceRegisteredForRemoteMessages,
  onMessage,
  onNotificationOpenedApp,
  type RemoteMessage,
  registerDeviceForRemoteMessages,
  setBackgroundMessageHandler,
} from '@react-native-firebase/messaging';
import { permissions } from '../permissions';
import type { PushData, PushMessaging } from './PushMessaging';

const withData = (listener: (data: PushData) => void) => (message: RemoteMessage) => {
  if (message.data) listener(message.data as PushData);
};

// While the old token is being deleted, the client would hand it out to whoever signs in next.
let deletion: Promise<void> = Promise.resolve();

/** Push messages through the messaging client of the phone. */
export const pushMessaging: PushMessaging = {
  requestPermission: () => permissions.request('notifications'),
  checkPermission: () => permissions.check('notifications'),
  getToken: async () => {
    await deletion;
    const messaging = getMessaging();
    if (!isDeviceRegisteredForRemoteMessages(messaging)) await registerDeviceForRemoteMessages(messaging);
    return getToken(messaging);
  },
  deleteToken: async () => {
    const deleting = deleteToken(getMessaging());
    deletion = deleting.catch(() => {});
    await deleting;
  },
  onMessage: (listener) => onMessage(getMessaging(), withData(listener)),
  onNotificationOpened: (listener) => onNotificationOpenedApp(getMessaging(), withData(listener)),
  getLaunchData: async () => {
    const message = await getInitialNotification(getMessaging());
    return message?.data as PushData | undefined;
  },
  registerBackgroundHandler: () => setBackgroundMessageHandler(getMessaging(), async () => {}),
};
