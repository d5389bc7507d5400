import { useCallback, useEffect, useRef } from 'react';
import { useNavigation } from '@/core/hooks/page';

/**
 * Tells at any time whether the calling page is still there, and in front. A question that the system asks stays on the
 * screen when its page goes, as behind a notification that opens another one: answers to it must do nothing there.
 */
export const useIsPageInFront = () => {
  const navigation = useNavigation();
  const isThere = useRef(false);
  useEffect(() => {
    isThere.current = true;
    return () => {
      isThere.current = false;
    };
  }, []);
  return useCallback(() => isThere.current && navigation.isFocused(), [navigation]);
};
