import type { NavigationProp } from '@react-navigation/native';
import { useEffect } from 'react';
import { useNavigation } from '@/core/hooks/page';
import { useAppSelector } from '@/store/core/hooks';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import type { SpaceStackParamList } from '../routes';
import { openSpace } from './openSpace';

/**
 * Whether a record is shown inside its own space. A link may name another one; then the member is led to the right one,
 * where the same screen opens again.
 */
export const useOwnSpace = (spaceId: string | undefined, screen: string, params: object) => {
  const navigation = useNavigation<NavigationProp<SpaceStackParamList>>();
  const currentSpaceId = useAppSelector(spacesSelectors.currentItemId);
  const isMember = useAppSelector((state) => !!spaceId && spacesSelectors.ids(state).includes(spaceId));
  const isElsewhere = isMember && spaceId !== currentSpaceId;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the parameters are those of the record
  useEffect(() => {
    if (isElsewhere && spaceId) openSpace(navigation, spaceId, { name: screen, params });
  }, [isElsewhere, navigation, spaceId]);
  return !isElsewhere;
};
