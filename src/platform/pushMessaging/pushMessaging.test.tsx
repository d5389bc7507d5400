import { deleteToken, getToken } from '@react-native-firebase/messaging';
import { pushMessaging } from './index';

jest.mock('@react-native-firebase/messaging', () => ({
  getMessaging: () => ({}),
  isDeviceRegisteredForRemoteMessages: () => true,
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
