import { type Ref, useEffect, useInsertionEffect, useRef } from 'react';
import type { View } from 'react-native';

const STOPS = 'a[href], button, input, textarea, select, [tabindex]';

/** Behind the last control, Tab begins anew. */
const keepTab = (event: KeyboardEvent) => {
  if (event.key !== 'Tab') return;
  const dialog = event.currentTarget as HTMLElement;
  const stops = [...dialog.querySelectorAll<HTMLElement>(STOPS)].filter(
    (stop) =>
      stop.tabIndex >= 0 && !stop.matches(':disabled') && stop.checkVisibility({ visibilityProperty: true }),
  );
  const [leave, enter] = event.shiftKey ? [stops[0], stops.at(-1)] : [stops.at(-1), stops[0]];
  const { activeElement } = document;
  if (activeElement !== leave && !(event.shiftKey && activeElement === dialog)) return;
  event.preventDefault();
  enter?.focus();
};

/**
 * Takes the focus into a dialog that has just been shown, keeps it there, and takes it back to where it was once the dialog
 * has gone: keyboards and screen readers would otherwise go on in the page behind it.
 */
export const useDialogFocus = (isShown = true): Ref<View> => {
  const dialog = useRef<View>(null);
  const opener = useRef<Element>(null);
  // A field inside may take the focus as soon as it stands in the page.
  useInsertionEffect(() => {
    if (isShown) opener.current = document.activeElement;
  }, [isShown]);
  useEffect(() => {
    if (!isShown) return;
    const element = dialog.current as unknown as HTMLElement;
    const before = opener.current;
    if (!element.contains(document.activeElement)) {
      element.tabIndex = -1;
      element.focus({ preventScroll: true });
    }
    element.addEventListener('keydown', keepTab);
    return () => {
      element.removeEventListener('keydown', keepTab);
      const { activeElement } = document;
      const isLost = !activeElement || activeElement === document.body || element.contains(activeElement);
      if (isLost && before instanceof HTMLElement) before.focus({ preventScroll: true });
    };
  }, [isShown]);
  return dialog;
};
