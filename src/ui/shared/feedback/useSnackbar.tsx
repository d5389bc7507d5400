import { type ReactNode, useCallback, useRef } from 'react';
import { Snackbar } from 'react-native-paper';
import { useSnackbars } from './SnackbarHost';

/** SHORT for confirmations and most errors, LONG for errors that take time to read. */
export const SnackbarDuration = {
  SHORT: Snackbar.DURATION_SHORT,
  LONG: Snackbar.DURATION_MEDIUM,
} as const;

interface Options {
  duration?: number;
}

/**
 * A pair: the element that the screen places, and a function that shows a text, or hides it when given false.
 * The message itself is drawn at the root of the app and outlives the screen, so the element is empty.
 */
export const useSnackbarV2 = ({
  duration = SnackbarDuration.SHORT,
}: Options = {}): [ReactNode, (text: string | false) => void] => {
  const snackbars = useSnackbars();
  const owner = useRef({}).current;
  const show = useCallback(
    (text: string | false) => {
      if (text === false) snackbars.hide(owner);
      else snackbars.show({ owner, text, duration });
    },
    [snackbars, owner, duration],
  );
  return [null, show];
};

/** Likewise for one fixed message: call the function with true or with nothing. */
export const useSnackbar = (message: string, options?: Options): [ReactNode, (isShown?: boolean) => void] => {
  const [element, showText] = useSnackbarV2(options);
  const show = useCallback(
    (isShown: boolean = true) => showText(isShown ? message : false),
    [showText, message],
  );
  return [element, show];
};
