import { Platform } from 'react-native';

/** Whether the device's screen reader says by itself which of how many tabs one is. An iPhone's reads its name only. */
export const knowsTabs = Platform.OS !== 'ios';
