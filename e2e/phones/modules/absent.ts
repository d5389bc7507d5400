/** Modules that libraries look for and that the phones of this app do not have. */
export const ABSENT = new Set([
  ...['NativeUnimoduleProxy', 'ExpoUpdates', 'EXDevLauncher', 'ExpoGo', 'ExpoObserve', 'ExpoAppMetrics'],
  ...['RNEdgeToEdge', 'RNC_AsyncSQLiteDBStorage', 'PlatformLocalStorage'],
]);

/**
 * Calls that may go unanswered: nothing that a member sees or keeps depends on them. "Module.*" stands for all calls
 * of a module. Any other call that no module here knows fails the journey.
 */
export const HARMLESS = [
  'AccessibilityInfo.announceForAccessibility',
  'AccessibilityManager.announceForAccessibility',
  'BlobModule.*',
  'ExpoHaptics.*',
  'ExpoImage.prefetch',
  'ExpoKeepAwake.*',
  'FrameRateLogger.*',
  'NativeRNFBTurboCrashlytics.*',
  'RNSentry.*',
  'SoundManager.playTouchSound',
];
