import { useEffect } from 'react';
import { AppState } from 'react-native';

/** Calls back each time that the member returns to the app. */
export const useReturnToApp = (onReturn: () => void) => {
  useEffect(() => {
    let before = AppState.currentState;
    const listener = AppState.addEventListener('change', (now) => {
      const isBack = now === 'active' && before !== 'active';
      before = now;
      if (isBack) onReturn();
    });
    return () => listener.remove();
  }, [onReturn]);
};
