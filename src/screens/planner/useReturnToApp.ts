import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { AppState } from 'react-native';

/** Calls back each time that the member returns to the app, while the calling screen is in front. */
export const useReturnToApp = (onReturn: () => void) => {
  const navigation = useNavigation();
  useEffect(() => {
    let before = AppState.currentState;
    const listener = AppState.addEventListener('change', (now) => {
      const isBack = now === 'active' && before !== 'active';
      before = now;
      if (isBack && navigation.isFocused()) onReturn();
    });
    return () => listener.remove();
  }, [navigation, onReturn]);
};
