import type { NavigationProp } from '@react-navigation/native';
import { useMemo } from 'react';
import { useNavigation } from '@/core/hooks/page';
import type { SpaceStackParamList } from '../../routes';

/** Where a post's page leads to. */
export const usePostRoutes = (postId: string) => {
  const navigation = useNavigation<NavigationProp<SpaceStackParamList>>();
  return useMemo(
    () => ({
      openEditPost: () => navigation.navigate('Compose', { mode: 'postId', param: postId }),
      openDuplicatePost: () => navigation.navigate('Compose', { mode: 'duplicatePost', param: postId }),
      onShareOnInstagram: () => navigation.navigate('InstagramShare', { postId }),
      onShareOnTikTok: () => navigation.navigate('TikTokShare', { postId }),
    }),
    [navigation, postId],
  );
};
