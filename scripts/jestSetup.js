// The app's build writes it into the code.
process.env.EXPO_OS = 'ios';
// Phones have them; Jest has only the other timers.
globalThis.requestIdleCallback = (work) => setTimeout(work, 0);
globalThis.cancelIdleCallback = (id) => clearTimeout(id);
jest.mock('@react-native-community/netinfo', () =>
  require('@react-native-community/netinfo/jest/netinfo-mock.js'),
);
// The animations of sheets run on a thread of their own, which Jest lacks.
jest.mock('react-native-worklets', () => require('react-native-worklets/lib/module/mock'));
// What only phones have: whoever loads an index of the app's parts loads it as well.
jest.mock('react-native-webview', () => ({ WebView: 'WebView' }));
jest.mock('expo-media-library', () => ({}));
jest.mock('expo-video', () => ({
  useVideoPlayer: () => ({ play() {}, pause() {}, addListener: () => ({ remove() {} }) }),
  VideoView: 'VideoView',
}));
jest.mock('react-native-share', () => ({ __esModule: true, default: {} }));
for (const name of ['app', 'crashlytics', 'messaging'])
  jest.mock(`@react-native-firebase/${name}`, () => ({}));
// Drawers follow the finger in native code.
require('react-native-gesture-handler/jestSetup');
