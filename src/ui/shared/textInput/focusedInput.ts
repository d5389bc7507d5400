interface Focusable {
  isFocused(): boolean;
}

let latest: Focusable | null = null;

/** To be called by a text input that takes the keyboard. */
export const noteFocus = (input: Focusable | null) => {
  latest = input;
};

/** Whether a text input has the keyboard: what is typed now must find it where it stands. */
export const isInputFocused = () => !!latest?.isFocused();
