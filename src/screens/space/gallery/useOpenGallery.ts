import type { NavigationProp } from '@react-navigation/native';
import { useCallback } from 'react';
import { useNavigation } from '@/core/hooks/page';
import type { Attachment } from '@/shared/records/attachment';
import { isSecondTap } from '@/ui/shared/secondTap';
import type { SpaceStackParamList } from '../../routes';

/** Shows pictures and films over the whole screen. */
export const useOpenGallery = () => {
  const navigation = useNavigation<NavigationProp<SpaceStackParamList>>();
  return useCallback(
    (media: Attachment[]) => {
      // Whoever taps a row twice wants the page that it opens, not the picture that comes to lie under the finger.
      if (!isSecondTap()) navigation.navigate('Gallery', { media });
    },
    [navigation],
  );
};
