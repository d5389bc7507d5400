import { useCallback } from 'react';
import { expectSecondTap, isSecondTap } from '@/ui/shared/secondTap';
import { useSpaceStack } from './useSpaceStack';

/** Opens a post from a list or a calendar. */
export const useOpenPost = () => {
  const spaceStack = useSpaceStack();
  return useCallback(
    (postId: string) => {
      // Two taps on what led here must not open a post that came to lie under the finger.
      if (isSecondTap()) return;
      expectSecondTap();
      spaceStack?.navigate('PostDetail', { postId });
    },
    [spaceStack],
  );
};
