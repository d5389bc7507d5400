// What the store's clients need of a device, for tests that run in Node.
jest.mock('@react-native-async-storage/async-storage', () =>
  require('@react-native-async-storage/async-storage/jest/async-storage-mock'),
);
jest.mock('@/platform/deviceFacts', () => ({
  deviceFacts: { versionName: '1', buildNumber: '1', modelId: 'test', systemName: 'test' },
}));
jest.mock('@/platform/locale', () => ({}));
jest.mock('@/platform/secureStore', () => ({}));
