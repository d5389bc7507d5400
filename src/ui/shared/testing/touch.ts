import { noteTouch } from '@/platform/touches';

/** From now on somebody uses the app by hand. */
export const touch = () => noteTouch();

/** What a finger tells that has pressed there: `fireEvent.press(element, finger(200, 100))`. Without it, a key has. */
export const finger = (pageX: number, pageY: number) => ({
  nativeEvent: { changedTouches: [], pageX, pageY },
});
