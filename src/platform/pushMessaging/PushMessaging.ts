import type { PermissionAnswer } from '../permissions/Permissions';

/** The fields that the sender put beside the visible text. */
export type PushData = Record<string, string>;

export interface PushMessaging {
  requestPermission: () => PermissionAnswer;
  checkPermission: () => PermissionAnswer;
  /** Registers the device first where that has not happened; nothing where no push can arrive. */
  getToken: () => Promise<string | undefined>;
  deleteToken: () => Promise<void>;
  /** Both listeners hear only messages that carry data, and return how to stop listening. */
  onMessage: (listener: (data: PushData) => void) => () => void;
  onNotificationOpened: (listener: (data: PushData) => void) => () => void;
  /** Of the notification whose opening started the app. */
  getLaunchData: () => Promise<PushData | undefined>;
  /** The app does nothing while it is closed; the system wants to hear that said before the first screen. */
  registerBackgroundHandler: () => void;
}
