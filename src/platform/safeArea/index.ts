import * as library from 'react-native-safe-area-context';

const NO_INSETS: library.EdgeInsets = { top: 0, right: 0, bottom: 0, left: 0 };

/** The library throws where nobody tells what is covered. */
const orNone = (read: () => library.EdgeInsets) => () => {
  try {
    return read();
  } catch {
    return NO_INSETS;
  }
};

/** What notch and home bar cover of the screen. */
export const useSafeAreaInsets = orNone(() => library.useSafeAreaInsets());
