import { type NavigationProp, useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback } from 'react';
import { type NavigationGuardState, NavigationGuardStateType } from '@/core/hooks/useNavigationGuardState';
import { SnackbarDuration, useSnackbarV2 } from '@/ui/shared/feedback/useSnackbar';
import { leaveScreen } from './leaveScreen';
import type { SpaceStackParamList } from './routes';

/** Leads back from a page that has nothing to show, once the member looks at it, and says why. */
export const useLeaveWhenFailed = ({ type, message }: NavigationGuardState) => {
  const navigation = useNavigation<NavigationProp<SpaceStackParamList>>();
  const [, showError] = useSnackbarV2({ duration: SnackbarDuration.LONG });
  useFocusEffect(
    useCallback(() => {
      if (type !== NavigationGuardStateType.failed) return;
      if (message) showError(message);
      leaveScreen(navigation);
    }, [message, navigation, showError, type]),
  );
};
