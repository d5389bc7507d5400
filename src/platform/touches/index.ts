import type { GestureResponderEvent } from 'react-native';

/** The touches so far, and when the latest began, by the clock of the screen. */
export const touches = { count: 0, latestAt: Number.NaN };

/** Each touch that begins. Answers that nobody above wants it, as the toolkit asks. */
export const noteTouch = ({ nativeEvent }: GestureResponderEvent) => {
  touches.count += 1;
  touches.latestAt = nativeEvent.timestamp;
  return false;
};

/** Where nobody has touched anything, keys or a screen reader press, and mean each press, however quick. */
export const isTouched = () => touches.count > 0;
