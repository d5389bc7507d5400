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
 * The second of the pair shows a text, or hides it when given false. It is drawn at the root of the app and outlives its
 * screen. The first is empty: other hosts of the kit place it, this app does not.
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
  const [, showText] = useSnackbarV2(options);
  const show = useCallback(
    (isShown: boolean = true) => showText(isShown ? message : false),
    [showText, message],
  );
  return [null, show];
};
