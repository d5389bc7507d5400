import { useCallback } from 'react';
import { useNavigation } from '@/core/hooks/page';
import { expectSecondTap, isSecondTap } from '@/ui/shared/secondTap';
import { findSpaceStack } from './findSpaceStack';

/** Opens a post from a list or a calendar. */
export const useOpenPost = () => {
  const navigation = useNavigation();
  return useCallback(
    (postId: string) => {
      // Two taps on what led here must not open a post that came to lie under the finger.
      if (isSecondTap()) return;
      expectSecondTap();
      findSpaceStack(navigation)?.navigate('PostDetail', { postId });
    },
    [navigation],
  );
};
