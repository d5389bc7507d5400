import { useFocusEffect, useNavigation, useRoute } from '@react-navigation/native';
import { useCallback } from 'react';
import { AppState } from 'react-native';
import type { Failure } from '@/core/drafts/Failures';
import { useFailureList } from '@/core/drafts/useDraft';
import { useReturnToApp } from '@/core/hooks/useReturnToApp';
import { useAppSelector } from '@/store/core/hooks';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { SnackbarDuration, useSnackbarV2 } from '@/ui/shared/feedback/useSnackbar';

/**
 * For the page of a record: answers a function that tells how something failed that the member did there. The page says
 * so as long as they look at it; from anywhere else they are told of which record it was, and led back to it.
 */
export const useFailures = (recordId: string, name: string) => {
  const navigation = useNavigation();
  const { name: screen, params } = useRoute();
  const spaceId = useAppSelector(spacesSelectors.currentItemId);
  const [, showError] = useSnackbarV2({ duration: SnackbarDuration.LONG });
  const failures = useFailureList();

  const tellHere = useCallback(() => {
    if (AppState.currentState === 'background') return;
    for (const { why } of failures.take(recordId)) showError(why);
  }, [failures, recordId, showError]);
  useFocusEffect(
    useCallback(() => {
      tellHere();
      const watching = failures.changed$.subscribe(tellHere);
      return () => watching.unsubscribe();
    }, [failures, tellHere]),
  );
  useReturnToApp(
    useCallback(() => {
      if (navigation.isFocused()) tellHere();
    }, [navigation, tellHere]),
  );

  return useCallback(
    (what: Failure['what'], why: string) =>
      failures.add({ what, recordId, name, why, spaceId, page: { name: screen, params } }),
    [failures, name, params, recordId, screen, spaceId],
  );
};
