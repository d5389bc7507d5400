import { useEffect, useRef } from 'react';
import { BackHandler } from 'react-native';

/** While active, the device's back button calls the handler. The one that became active last goes first. */
export const useBackButton = (isActive: boolean, onPress: () => void) => {
  const handler = useRef(onPress);
  handler.current = onPress;
  useEffect(() => {
    if (!isActive) return;
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      handler.current();
      return true;
    });
    return () => subscription.remove();
  }, [isActive]);
};
