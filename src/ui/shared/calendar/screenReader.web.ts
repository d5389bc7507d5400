import { AccessibilityInfo } from 'react-native';

/**
 * In a browser the toolkit says that a screen reader is always on, and the foldable calendar would then show a
 * bare month without marks.
 */
export const prepareCalendarForScreenReaders = () => {
  AccessibilityInfo.isScreenReaderEnabled = async () => false;
};
