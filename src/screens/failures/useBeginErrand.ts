import { useCallback } from 'react';
import type { Ending, Errand } from '@/core/drafts/Errands';
import { useErrands } from '@/core/drafts/useDraft';
import { useFocusEffect, useNavigation, useRoute } from '@/core/hooks/page';
import { useReturnToApp } from '@/core/hooks/useReturnToApp';
import { useAppSelector } from '@/store/core/hooks';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { SnackbarDuration, useSnackbarV2 } from '@/ui/shared/feedback/useSnackbar';
import { useIsThere } from './useIsThere';

/** To be called before something goes out. */
export type BeginErrand = (what: Errand['what'], draftId?: string) => Ending;

/**
 * For the page of a record and what the member does there. What fails is said on the page as long as they look at it; from
 * anywhere else they read of which record it was, and are led back to it.
 */
export const useBeginErrand = (recordId: string, name: string): BeginErrand => {
  const navigation = useNavigation();
  const { name: screen, params } = useRoute();
  const spaceId = useAppSelector(spacesSelectors.currentItemId);
  const [, showError] = useSnackbarV2({ duration: SnackbarDuration.LONG });
  const errands = useErrands();
  const isThere = useIsThere();

  const tellHere = useCallback(() => {
    if (!isThere()) return;
    for (const { why } of errands.take(recordId, screen)) showError(why);
  }, [errands, isThere, recordId, screen, showError]);
  useFocusEffect(
    useCallback(() => {
      tellHere();
      const watching = errands.changed$.subscribe(tellHere);
      return () => watching.unsubscribe();
    }, [errands, tellHere]),
  );
  useReturnToApp(
    useCallback(() => {
      if (navigation.isFocused()) tellHere();
    }, [navigation, tellHere]),
  );

  return useCallback(
    (what, draftId) =>
      errands.begin({ what, recordId, draftId, name, spaceId, page: { name: screen, params } }),
    [errands, name, params, recordId, screen, spaceId],
  );
};
