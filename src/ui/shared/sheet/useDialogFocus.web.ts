import { type Ref, useEffect, useRef } from 'react';
import type { View } from 'react-native';

/**
 * Takes the focus into a dialog that has just been shown, and back to where it was once the dialog has gone:
 * keyboards and screen readers would otherwise go on in the page behind it.
 */
export const useDialogFocus = (): Ref<View> => {
  const dialog = useRef<View>(null);
  useEffect(() => {
    const element = dialog.current as unknown as HTMLElement;
    const before = document.activeElement;
    // A field inside may have asked for it already.
    if (!element.contains(before)) {
      element.tabIndex = -1;
      element.focus({ preventScroll: true });
    }
    return () => {
      const isLost = !document.activeElement || document.activeElement === document.body;
      if (isLost && before instanceof HTMLElement) before.focus({ preventScroll: true });
    };
  }, []);
  return dialog;
};
