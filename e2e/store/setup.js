// What the store's clients need of a device, for tests that run in Node.
jest.mock('@/platform/deviceFacts', () => ({
  deviceFacts: { versionName: '1', buildNumber: '1', modelId: 'test', systemName: 'test' },
}));
jest.mock('@/platform/locale', () => ({}));
jest.mock('@/platform/secureStore', () => ({}));
// As members run it: the toolkit's checks of every action cost more than all else here, and unit tests have them.
process.env.NODE_ENV = 'production';
// Nothing is drawn here.
globalThis.requestAnimationFrame = setImmediate;
