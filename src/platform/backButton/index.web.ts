import { useEffect, useRef } from 'react';

const handlers: (() => void)[] = [];

const handleKey = (event: KeyboardEvent) => {
  // While someone composes, Escape belongs to the keyboard.
  if (event.key !== 'Escape' || event.isComposing || handlers.length === 0) return;
  event.preventDefault();
  event.stopPropagation();
  handlers[handlers.length - 1]();
};

// Not the app's own steps through its history.
const handleStepBack = (event: NavigateEvent) => {
  if (event.navigationType !== 'traverse' || !event.userInitiated || !event.cancelable) return;
  event.preventDefault();
  handlers[handlers.length - 1]();
};

/** A page can keep the browser only from steps between its own entries, so there has to be one to step back to. */
const ensureEntryBefore = () => {
  const { navigation, history } = window;
  const index = navigation?.currentEntry?.index ?? 0;
  if (!navigation?.entries()[index - 1]?.sameDocument) history.pushState(history.state, '');
};

/** In a browser its own back button and the Escape key do what a phone's back button does. */
export const useBackButton = (isActive: boolean, onPress: () => void) => {
  const latest = useRef(onPress);
  latest.current = onPress;
  useEffect(() => {
    if (!isActive) return;
    const handler = () => latest.current();
    if (handlers.length === 0) {
      ensureEntryBefore();
      window.addEventListener('keydown', handleKey, true);
      window.navigation?.addEventListener('navigate', handleStepBack);
    }
    handlers.push(handler);
    return () => {
      handlers.splice(handlers.indexOf(handler), 1);
      if (handlers.length > 0) return;
      window.removeEventListener('keydown', handleKey, true);
      window.navigation?.removeEventListener('navigate', handleStepBack);
    };
  }, [isActive]);
};
