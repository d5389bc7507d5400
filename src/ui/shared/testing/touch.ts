import type { GestureResponderEvent } from 'react-native';
import { noteTouch } from '@/platform/touches';

/** A finger on the screen, at a time of its clock. `fireEvent.press` alone is a press of a key. */
export const touch = (timestamp = 0) => noteTouch({ nativeEvent: { timestamp } } as GestureResponderEvent);
