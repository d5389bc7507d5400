import { useCallback } from 'react';
import { useNavigation } from '@/core/hooks/page';
import { findSpaceStack } from './findSpaceStack';

/** Opens a post from a list or a calendar. */
export const useOpenPost = () => {
  const navigation = useNavigation();
  return useCallback(
    (postId: string) => {
      findSpaceStack(navigation)?.navigate('PostDetail', { postId });
    },
    [navigation],
  );
};
