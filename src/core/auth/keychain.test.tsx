import Storage from '@react-native-async-storage/async-storage';
import { Platform } from 'react-native';
import { AsyncStorage } from '@/core/storage/asyncStorage';
import { secureStore } from '@/platform/secureStore';

let mockSecret: string | undefined;
jest.mock('react-native-keychain', () => ({
  getGenericPassword: async () => (mockSecret ? { password: mockSecret } : false),
  resetGenericPassword: async () => {
    mockSecret = undefined;
  },
}));

const settle = () => new Promise((resolve) => setTimeout(resolve, 10));

beforeEach(async () => {
  mockSecret = 'token';
  await Storage.clear();
});
afterEach(() => jest.restoreAllMocks());

it('forgets who was signed in when the app was deleted, and nobody who signs in afterwards', async () => {
  expect(await secureStore.read('app')).toBeUndefined();
  mockSecret = 'new';
  await settle();
  AsyncStorage.clear();
  await settle();
  expect(await secureStore.read('app')).toBe('new');
});

it('keeps whoever updates a version that left no mark', async () => {
  await Storage.setItem('spaces', '{}');
  expect(await secureStore.read('app')).toBe('token');
  await Storage.removeItem('spaces');
  expect(await secureStore.read('app')).toBe('token');
});

it('keeps the member while the values of the app cannot be read, and always on Android', async () => {
  jest.spyOn(Storage, 'getAllKeys').mockRejectedValueOnce(new Error('locked'));
  expect(await secureStore.read('app')).toBe('token');
  jest.replaceProperty(Platform, 'OS', 'android');
  expect(await secureStore.read('app')).toBe('token');
});
