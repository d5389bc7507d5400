let [hasTouched, hasTyped] = [false, false];

/** Each touch that begins. Answers that nobody above wants it, as the toolkit asks. */
export const noteTouch = () => {
  hasTouched = true;
  return false;
};

export const noteTyping = () => {
  hasTyped = true;
};

/** Where nobody has touched anything, keys or a screen reader press. */
export const isTouched = () => hasTouched;

/** Whether anybody uses this run of the app by hand. */
export const isInUse = () => hasTouched || hasTyped;
