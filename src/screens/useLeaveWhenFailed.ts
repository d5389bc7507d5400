import type { NavigationProp } from '@react-navigation/native';
import { useCallback, useEffectEvent } from 'react';
import { useErrands } from '@/core/drafts/useDraft';
import { useFocusEffect, useNavigation } from '@/core/hooks/page';
import { type NavigationGuardState, NavigationGuardStateType } from '@/core/hooks/useNavigationGuardState';
import { SnackbarDuration, useSnackbarV2 } from '@/ui/shared/feedback/useSnackbar';
import { leaveScreen } from './leaveScreen';
import type { SpaceStackParamList } from './routes';
import { useGuardText } from './useGuardText';

/** Leads back from a page that has nothing to show, once the member looks at it, and says why. */
export const useLeaveWhenFailed = (guard: NavigationGuardState, onFailed?: () => void) => {
  const { type, goneId } = guard;
  const message = useGuardText(guard);
  const navigation = useNavigation<NavigationProp<SpaceStackParamList>>();
  const leave = useEffectEvent(onFailed ?? (() => leaveScreen(navigation)));
  const errands = useErrands();
  const [, showError] = useSnackbarV2({ duration: SnackbarDuration.LONG });
  useFocusEffect(
    useCallback(() => {
      if (type !== NavigationGuardStateType.failed) return;
      if (message) showError(message);
      if (goneId) errands.forget(goneId);
      leave();
    }, [errands, goneId, message, showError, type]),
  );
};
