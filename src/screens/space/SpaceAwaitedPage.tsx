import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useCallback } from 'react';
import type { RootStackParamList } from '../routes';
import { NoSpaceFoundPage } from './NoSpaceFoundPage';
import { useSpacesArrival } from './useSpacesArrival';

/** Where a member without a space waits until somebody lets them into one. */
export const SpaceAwaitedPage = ({
  navigation,
}: NativeStackScreenProps<RootStackParamList, 'NoSpaceFound'>) => {
  useSpacesArrival(useCallback(() => navigation.replace('SpaceHome'), [navigation]));
  return <NoSpaceFoundPage />;
};
