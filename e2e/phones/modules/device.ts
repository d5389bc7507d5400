// What a phone says about itself and its surroundings. The two that are played here are not made by anyone.
import fs from 'node:fs';
import { createRequire } from 'node:module';
import path from 'node:path';
import { NativeObject } from './expo';

export const SIZE = { width: 390, height: 844 };
export const INSETS = { top: 44, right: 0, bottom: 34, left: 0 };
export const FRAME = { x: 0, y: 0, ...SIZE };

export type Surroundings = {
  language: string;
  isDark: boolean;
  isOnline: boolean;
  isInFront: boolean;
  /** The number by which Android counts its versions. */
  androidVersion: number;
};

const toolkit = path.dirname(createRequire(__filename).resolve('react-native/package.json'));

/** The switches of the toolkit, as the native side of the installed version sets them. */
const readFlags = () => {
  const file = path.join(toolkit, 'ReactCommon/react/featureflags/ReactNativeFeatureFlagsDefaults.h');
  const found = fs.readFileSync(file, 'utf8').matchAll(/(\w+)\(\) override \{\s*return (.+?);/g);
  return Object.fromEntries([...found].map(([, name, value]) => [name, () => JSON.parse(value)]));
};

const version = () => {
  const { version: text } = JSON.parse(fs.readFileSync(path.join(toolkit, 'package.json'), 'utf8'));
  const [major, minor, patch] = text.split('.').map(Number);
  return { major, minor, patch, prerelease: null };
};

export const networkState = ({ isOnline }: Surroundings) => ({
  type: isOnline ? 'wifi' : 'none',
  isConnected: isOnline,
  isInternetReachable: isOnline,
  isWifiEnabled: true,
  details: isOnline ? { isConnectionExpensive: false } : null,
});

/** Nobody has turned on a screen reader or the like. */
const no = (answer: (isOn: boolean) => void) => answer(false);
const ACCESSIBILITY = {
  android: [
    'isTouchExplorationEnabled',
    'isReduceMotionEnabled',
    'isAccessibilityServiceEnabled',
    'isGrayscaleEnabled',
  ],
  ios: [
    'getCurrentVoiceOverState',
    'getCurrentReduceMotionState',
    'getCurrentBoldTextState',
    'getCurrentGrayscaleState',
  ],
};

/** The languages of the phone, which Android changes while the app runs. */
export const createLanguages = (now: Surroundings) => {
  const changes = new NativeObject();
  return {
    tell: () => changes.emit('onLocaleSettingsChanged'),
    module: {
      addListener: changes.addListener.bind(changes),
      getLocales: () => [
        { languageTag: now.language, languageCode: now.language.slice(0, 2), textDirection: 'ltr' },
      ],
      getCalendars: () => [
        { timeZone: 'Europe/London', calendar: 'gregory', uses24hourClock: true, firstWeekday: 2 },
      ],
    },
  };
};

export const createDevice = (isIos: boolean, now: Surroundings) => {
  const window = { ...SIZE, scale: 3, fontScale: 1 };
  const pixels = { width: SIZE.width * 3, height: SIZE.height * 3, scale: 3, fontScale: 1, densityDpi: 480 };
  const Dimensions = isIos
    ? { window, screen: window }
    : { windowPhysicalPixels: pixels, screenPhysicalPixels: pixels };
  const system = isIos
    ? { systemName: 'iOS', osVersion: '18.0', interfaceIdiom: 'phone', forceTouchAvailable: false }
    : {
        Version: now.androidVersion,
        Release: '14',
        uiMode: 'normal',
        Model: 'Phone',
        Brand: 'Test',
        Manufacturer: 'Test',
      };
  return {
    PlatformConstants: {
      getConstants: () => ({
        isTesting: false,
        isDisableAnimations: false,
        reactNativeVersion: version(),
        ...system,
      }),
    },
    DeviceInfo: { getConstants: () => ({ Dimensions }) },
    SourceCode: { getConstants: () => ({ scriptURL: 'file:///app' }) },
    I18nManager: {
      getConstants: () => ({
        isRTL: false,
        doLeftAndRightSwapInRTL: true,
        localeIdentifier: now.language.replace('-', '_'),
      }),
    },
    NativeReactNativeFeatureFlagsCxx: readFlags(),
    NativeIdleCallbacksCxx: {
      requestIdleCallback: (work: (deadline: object) => void) =>
        setTimeout(() => work({ didTimeout: false, timeRemaining: () => 50 })),
      cancelIdleCallback: (id: ReturnType<typeof setTimeout>) => clearTimeout(id),
    },
    Appearance: { getColorScheme: () => (now.isDark ? 'dark' : 'light'), setColorScheme: () => {} },
    AppState: {
      getConstants: () => ({ initialAppState: 'active' }),
      getCurrentAppState: (answer: (state: object) => void) =>
        answer({ app_state: now.isInFront ? 'active' : 'background' }),
    },
    RNCNetInfo: { getCurrentState: async () => networkState(now), configure: () => {} },
    RNCSafeAreaContext: { getConstants: () => ({ initialWindowMetrics: { insets: INSETS, frame: FRAME } }) },
    AccessibilityInfo: Object.fromEntries(ACCESSIBILITY.android.map((name) => [name, no])),
    AccessibilityManager: Object.fromEntries(ACCESSIBILITY.ios.map((name) => [name, no])),
    StatusBarManager: {
      getConstants: () => ({ HEIGHT: INSETS.top }),
      setStyle: () => {},
      setHidden: () => {},
      setColor: () => {},
      setTranslucent: () => {},
      setNetworkActivityIndicatorVisible: () => {},
    },
    ExpoApplication: {
      nativeApplicationVersion: '1.0.0',
      nativeBuildVersion: '1',
      applicationId: 'tallowmere',
    },
    ExpoDevice: { modelId: 'test', modelName: 'Phone', osName: isIos ? 'iOS' : 'Android', osVersion: '14' },
    ExpoFontLoader: { getLoadedFonts: () => ['tl-web-icons'], loadAsync: async () => {} },
  };
};
