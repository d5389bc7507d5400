import { createContext, type PropsWithChildren, useContext, useState } from 'react';
import { EMPTY, type Observable } from 'rxjs';
import type { MessagingUserPermissionStatus } from '@/platform/permissions/MessagingUserPermissionStatus';

/** What a push message carries beside its visible text. */
export interface PushNotificationData {
  spaceId?: string;
  entityId?: string;
  entityType?: string;
  type?: string;
}

export interface Messaging {
  requestUserPermission: () => Observable<MessagingUserPermissionStatus | undefined>;
  checkUserPermission: () => Observable<MessagingUserPermissionStatus | undefined>;
  getToken: () => Observable<string>;
  /** Makes the device's push token useless, so that a signed-out phone shows no more previews. */
  deleteToken: () => Observable<void>;
  /** Messages that arrive while the app is in front. For other hosts: here the pages are live, and say it themselves. */
  onMessage: () => Observable<PushNotificationData>;
  /** Notifications that the member opened while the app was in the background. */
  onNotificationOpenedApp: () => Observable<PushNotificationData>;
  /** The notification whose opening started the app. */
  getInitialNotification: () => Observable<PushNotificationData>;
}

const MessagingContext = createContext<Messaging>({
  requestUserPermission: () => EMPTY,
  checkUserPermission: () => EMPTY,
  getToken: () => EMPTY,
  deleteToken: () => EMPTY,
  onMessage: () => EMPTY,
  onNotificationOpenedApp: () => EMPTY,
  getInitialNotification: () => EMPTY,
});

export const useMessaging = () => useContext(MessagingContext);

export const MessagingContextProvider = ({ children, ...given }: PropsWithChildren<Messaging>) => {
  const [operations] = useState(given);
  return <MessagingContext.Provider value={operations}>{children}</MessagingContext.Provider>;
};

const KINDS = new Map([
  ['conversation', 'conversations'],
  ['publishPost', 'posts'],
]);
const SHARES = new Map([
  ['postShareToInstagram', '/instagram-share'],
  ['postShareToTikTok', '/tiktok-share'],
]);

/** The deep-link path of the screen that a notification belongs to. */
export const getNotificationUrl = ({ spaceId, entityId, entityType, type }: PushNotificationData) => {
  const kind = KINDS.get(entityType ?? '');
  if (!spaceId || !kind || !entityId) return null;
  return `/${spaceId}/${kind}/${entityId}${SHARES.get(type ?? '') ?? ''}`;
};
