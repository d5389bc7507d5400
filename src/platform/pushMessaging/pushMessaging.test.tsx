import {
  deleteToken,
  getInitialNotification,
  getToken,
  onNotificationOpenedApp,
  type RemoteMessage,
} from '@react-native-firebase/messaging';
import { pushMessaging } from './index';

jest.mock('@react-native-firebase/messaging', () => ({
  getMessaging: () => ({}),
  isDeviceRegisteredForRemoteMessages: () => true,
  setBackgroundMessageHandler: () => {},
  deleteToken: jest.fn(),
  getToken: jest.fn(async () => 'new'),
  getInitialNotification: jest.fn(),
  onNotificationOpenedApp: jest.fn(),
}));

it('never gives the next member the token of the one before, although it could not be deleted at once', async () => {
  jest.mocked(deleteToken).mockRejectedValueOnce(new Error('offline'));
  await expect(pushMessaging.deleteToken()).rejects.toThrow('offline');
  jest.mocked(deleteToken).mockRejectedValueOnce(new Error('offline'));
  await expect(pushMessaging.getToken()).rejects.toThrow('offline');
  expect(getToken).not.toHaveBeenCalled();

  jest.mocked(deleteToken).mockResolvedValue(undefined);
  expect(await pushMessaging.getToken()).toBe('new');
  expect(await pushMessaging.getToken()).toBe('new');
  expect(deleteToken).toHaveBeenCalledTimes(3);
});

it('deletes at its next start what it could not delete before it was closed, once', async () => {
  jest.mocked(deleteToken).mockClear().mockRejectedValueOnce(new Error('offline'));
  await expect(pushMessaging.deleteToken()).rejects.toThrow('offline');
  const start = async () => {
    pushMessaging.registerBackgroundHandler();
    await new Promise((resolve) => setTimeout(resolve, 10));
  };
  await start();
  expect(deleteToken).toHaveBeenCalledTimes(2);
  await start();
  expect(deleteToken).toHaveBeenCalledTimes(2);
});

it('takes a second message of the same customer for a new one, and an opened one for no new one', async () => {
  const message = (messageId: string) =>
    ({ messageId, data: { entityId: 'c1' } }) as unknown as RemoteMessage;
  const listener = jest.fn();
  pushMessaging.onNotificationOpened(listener);
  jest.mocked(onNotificationOpenedApp).mock.calls[0]![1](message('1'));
  expect(listener).toHaveBeenCalledWith({ entityId: 'c1' });
  jest.mocked(getInitialNotification).mockResolvedValueOnce(message('1')).mockResolvedValueOnce(message('2'));
  expect(await pushMessaging.getLaunchData()).toBeUndefined();
  expect(await pushMessaging.getLaunchData()).toEqual({ entityId: 'c1' });
});
