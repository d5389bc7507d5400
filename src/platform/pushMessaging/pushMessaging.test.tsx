import { deleteToken, getToken } from '@react-native-firebase/messaging';
import { pushMessaging } from './index';

jest.mock('@react-native-firebase/messaging', () => ({
  getMessaging: () => ({}),
  isDeviceRegisteredForRemoteMessages: () => true,
  setBackgroundMessageHandler: () => {},
  deleteToken: jest.fn(),
  getToken: jest.fn(async () => 'new'),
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
