import { requestPermission } from '@react-native-firebase/messaging';
// biome-ignore lint/correctness/useReactNativePlatformComponents: the Android file is tried out here too
import { PermissionsAndroid, Platform } from 'react-native';
import { permissions as onIos } from './index';
import { permissions as onAndroid } from './index.android';

jest.mock('@react-native-firebase/messaging', () => ({
  AuthorizationStatus: { DENIED: 0, AUTHORIZED: 1, PROVISIONAL: 2, EPHEMERAL: 3 },
  getMessaging: () => ({}),
  requestPermission: jest.fn(),
}));

it.each([
  [33, 'notifications', 'granted', 'AUTHORIZED'],
  [33, 'notifications', 'denied', 'DENIED'],
  [33, 'notifications', 'never_ask_again', 'DENIED'],
  [33, 'notifications', 'later', undefined],
  [32, 'notifications', undefined, 'AUTHORIZED'],
  [32, 'savePhotos', 'denied', 'DENIED'],
  [33, 'savePhotos', undefined, 'AUTHORIZED'],
] as const)('Android %s, %s: the system says %s', async (version, name, answer, expected) => {
  jest.spyOn(Platform, 'Version', 'get').mockReturnValue(version as never);
  const ask = jest.spyOn(PermissionsAndroid, 'request').mockResolvedValue(answer as never);
  ask.mockClear();
  expect(await onAndroid.request(name)).toBe(expected);
  expect(ask).toHaveBeenCalledTimes(answer ? 1 : 0);
});

it.each([
  [1, 'AUTHORIZED'],
  [2, 'AUTHORIZED'],
  [0, 'DENIED'],
])('iOS: status %s is %s', async (status, expected) => {
  jest.mocked(requestPermission).mockResolvedValue(status as never);
  expect(await onIos.request('notifications')).toBe(expected);
});
