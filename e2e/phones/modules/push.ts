// Push messages, and the registration that a signed-out phone must not keep.
import fs from 'node:fs';
import path from 'node:path';
import type { Disk } from './storage';

export type Notification = { data: Record<string, string> };

/** The build copies this part of the file into both native projects. */
const settings = JSON.parse(fs.readFileSync(path.join(__dirname, '../../../firebase.json'), 'utf8'))[
  'react-native'
];

let tokens = 0;

export const createPush = ({ push }: Disk, isIos: boolean, getLaunch: () => Notification | undefined) => ({
  NativeRNFBTurboApp: {
    getConstants: () => ({
      NATIVE_FIREBASE_APPS: [
        {
          appConfig: { name: '[DEFAULT]' },
          options: { appId: '1', apiKey: 'key', projectId: 'project', messagingSenderId: '1' },
        },
      ],
      FIREBASE_RAW_JSON: JSON.stringify(settings),
    }),
    eventsNotifyReady: () => {},
    eventsAddListener: () => {},
    eventsRemoveListener: () => {},
  },
  NativeRNFBTurboMessaging: {
    getConstants: () => ({
      isAutoInitEnabled: true,
      isRegisteredForRemoteNotifications: !isIos || push.isRegistered,
    }),
    registerForRemoteNotifications: async () => {
      push.isRegistered = true;
    },
    requestPermission: async () => 1,
    hasPermission: async () => 1,
    getToken: async () => {
      push.token ??= `push-${++tokens}`;
      return push.token;
    },
    deleteToken: async () => {
      push.token = undefined;
    },
    getInitialNotification: async () => getLaunch() ?? null,
  },
});
