import Storage from '@react-native-async-storage/async-storage';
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

/** There as long as the client holds the token of a member who has signed out. */
const OLD_TOKEN_KEY = 'OLD_PUSH_TOKEN';

// The client would hand the old token, and with it previews of an earlier member's messages, to whoever signs
// in next: while it is being deleted, and also after that has failed, or the app was closed before.
let deletion: Promise<void> = Promise.resolve();
const deleteOldToken = () => {
  Storage.setItem(OLD_TOKEN_KEY, 'true').catch(() => {});
  deletion = deleteToken(getMessaging());
  deletion.then(() => Storage.removeItem(OLD_TOKEN_KEY)).catch(() => {});
  return deletion;
};
const finishDeletion = async () => {
  if (await Storage.getItem(OLD_TOKEN_KEY)) await deleteOldToken();
};

// Android names one that was opened while the app ran also as the one that opened its next window.
let lastOpenedId: string | undefined;

/** Push messages through the messaging client of the phone. */
export const pushMessaging: PushMessaging = {
  requestPermission: () => permissions.request('notifications'),
  checkPermission: () => permissions.check('notifications'),
  getToken: async () => {
    await deletion.catch(deleteOldToken);
    const messaging = getMessaging();
    if (!isDeviceRegisteredForRemoteMessages(messaging)) await registerDeviceForRemoteMessages(messaging);
    return getToken(messaging);
  },
  deleteToken: async () => deleteOldToken(),
  onMessage: (listener) => onMessage(getMessaging(), withData(listener)),
  onNotificationOpened: (listener) =>
    onNotificationOpenedApp(getMessaging(), (message) => {
      lastOpenedId = message.messageId;
      withData(listener)(message);
    }),
  getLaunchData: async () => {
    const message = await getInitialNotification(getMessaging());
    const isKnown = !!message?.messageId && message.messageId === lastOpenedId;
    return isKnown ? undefined : (message?.data as PushData | undefined);
  },
  registerBackgroundHandler: () => {
    setBackgroundMessageHandler(getMessaging(), async () => {});
    deletion = finishDeletion();
    deletion.catch(() => {});
  },
};
