import { useCallback } from 'react';
import { useNavigation } from '@/core/hooks/page';
import { useReturnToApp } from '@/core/hooks/useReturnToApp';

/** Calls back each time that the member returns to the app, and finds the calling screen in front. */
export const useReturnToScreen = (onReturn: () => void) => {
  const navigation = useNavigation();
  useReturnToApp(
    useCallback(() => {
      if (navigation.isFocused()) onReturn();
    }, [navigation, onReturn]),
  );
};
