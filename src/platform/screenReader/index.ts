import { AccessibilityInfo, Platform } from 'react-native';

/** Whether the device's screen reader says by itself which of how many tabs one is. An iPhone's reads its name only. */
export const knowsTabs = Platform.OS !== 'ios';

let isReading = false;
const note = (isOn: boolean) => {
  isReading = isOn;
};
if (Platform.OS === 'ios') {
  AccessibilityInfo.isScreenReaderEnabled().then(note, () => {});
  AccessibilityInfo.addEventListener('screenReaderChanged', note);
}

/** Whether touches may come from an iPhone's screen reader, which presses with a finger of its own. */
export const touchesForMember = () => isReading;
