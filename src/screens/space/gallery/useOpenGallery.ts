import type { NavigationProp } from '@react-navigation/native';
import { useCallback } from 'react';
import { useNavigation } from '@/core/hooks/page';
import type { Attachment } from '@/shared/records/attachment';
import type { SpaceStackParamList } from '../../routes';

/** Shows pictures and films over the whole screen. */
export const useOpenGallery = () => {
  const navigation = useNavigation<NavigationProp<SpaceStackParamList>>();
  return useCallback(
    (media: Attachment[]) => {
      navigation.navigate('Gallery', { media });
    },
    [navigation],
  );
};
