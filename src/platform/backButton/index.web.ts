import { useEffect, useRef } from 'react';

const handlers: (() => void)[] = [];

const handleKey = (event: KeyboardEvent) => {
  // While someone composes, Escape belongs to the keyboard.
  if (event.key !== 'Escape' || event.isComposing || handlers.length === 0) return;
  event.preventDefault();
  event.stopPropagation();
  handlers[handlers.length - 1]();
};

/** In a browser the Escape key does what a phone's back button does. */
export const useBackButton = (isActive: boolean, onPress: () => void) => {
  const latest = useRef(onPress);
  latest.current = onPress;
  useEffect(() => {
    if (!isActive) return;
    const handler = () => latest.current();
    if (handlers.length === 0) window.addEventListener('keydown', handleKey, true);
    handlers.push(handler);
    return () => {
      handlers.splice(handlers.indexOf(handler), 1);
      if (handlers.length === 0) window.removeEventListener('keydown', handleKey, true);
    };
  }, [isActive]);
};
