// Push messages, and the registration that a signed-out phone must not keep.
import fs from 'node:fs';
import path from 'node:path';
import type { Covers } from './covers';
import type { Belongings } from './sharing';
import type { Disk } from './storage';

export type Notification = { data: Record<string, string> };

/** The build copies this part of the file into both native projects. */
const settings = JSON.parse(fs.readFileSync(path.join(__dirname, '../../../firebase.json'), 'utf8'))[
  'react-native'
];

/** How long an iPhone waits for the token that the system itself needs, in each start anew. */
const REGISTRATION_MS = 300;

let tokens = 0;

type Parts = {
  disk: Disk;
  isIos: boolean;
  covers: Covers;
  belongings: Belongings;
  wait(milliseconds: number): Promise<void>;
  getLaunch(): Notification | undefined;
};

export const createPush = ({ disk: { push }, isIos, covers, belongings, wait, getLaunch }: Parts) => {
  let systemToken: string | null = null;
  const register = async () => {
    await wait(REGISTRATION_MS);
    push.isRegistered = true;
    systemToken = 'apns';
  };
  return {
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
      // Whoever was registered at an earlier start is told so at once, and has no token yet.
      registerForRemoteNotifications: async () => {
        if (!push.isRegistered) await register();
      },
      requestPermission: async () => {
        await covers.ask('notifications');
        if (!belongings.mayNotify) return 0;
        void register();
        return 1;
      },
      hasPermission: async () => 1,
      getAPNSToken: async () => systemToken,
      getToken: async () => {
        if (isIos && !systemToken) throw new Error('No APNS token specified before fetching FCM Token');
        push.token ??= `push-${++tokens}`;
        return push.token;
      },
      deleteToken: async () => {
        push.token = undefined;
      },
      getInitialNotification: async () => getLaunch() ?? null,
    },
  };
};
