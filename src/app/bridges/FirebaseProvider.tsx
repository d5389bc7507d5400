import { type PropsWithChildren, useState } from 'react';
import { defer, filter, from, fromEventPattern, type Observable } from 'rxjs';
import {
  type Messaging,
  MessagingContextProvider,
  type PushNotificationData,
} from '@/core/bridges/messaging';
import { pushMessaging } from '@/platform/pushMessaging';
import type { PushData } from '@/platform/pushMessaging/PushMessaging';
import { isNonNullable } from '@/shared/utils/isId';
import { toPermission } from './toPermission';

const heard = (
  listen: (listener: (data: PushData) => void) => () => void,
): Observable<PushNotificationData> =>
  fromEventPattern<PushData>(listen, (_listener, stop: () => void) => stop());

const createMessaging = (): Messaging => ({
  requestUserPermission: () => defer(() => toPermission(pushMessaging.requestPermission())),
  checkUserPermission: () => toPermission(pushMessaging.checkPermission()),
  getToken: () => from(pushMessaging.getToken()).pipe(filter(isNonNullable)),
  deleteToken: () => defer(() => pushMessaging.deleteToken()),
  onMessage: () => heard(pushMessaging.onMessage),
  onNotificationOpenedApp: () => heard(pushMessaging.onNotificationOpened),
  getInitialNotification: () => from(pushMessaging.getLaunchData()).pipe(filter(isNonNullable)),
});

export const FirebaseMessagingProvider = ({ children }: PropsWithChildren) => {
  const [messaging] = useState(createMessaging);
  return <MessagingContextProvider {...messaging}>{children}</MessagingContextProvider>;
};

export const FirebaseProvider = ({ children }: PropsWithChildren) => (
  <FirebaseMessagingProvider>{children}</FirebaseMessagingProvider>
);

/** Called once, before the first screen: the system starts the app for a message only then. */
export const registerBackgroundMessageHandler = () => {
  try {
    pushMessaging.registerBackgroundHandler();
  } catch {
    // A build without the messaging service's key file gets no pushes, and runs all the same.
  }
};
