import { useCallback, useEffect } from 'react';
import { AppState } from 'react-native';
import { startWith } from 'rxjs';
import { useErrands } from '@/core/drafts/useDraft';
import { useReturnToApp } from '@/core/hooks/useReturnToApp';
import { toFirstWords } from '../../failures/usePostName';
import { COMPOSE_BACK_ACTION } from '../../planner/composeBackAction';
import type { useStoredDraft } from '../form/useStoredDraft';

/** Where the words of a new post wait. */
const PAGE = { name: 'Compose', params: COMPOSE_BACK_ACTION() };

/**
 * For a new post that goes out: the member hears by its first words if it comes to nothing while they are elsewhere, also at
 * the next start of the app. A post without a draft has no words to lead back to.
 */
export const usePostErrand = (
  { recordId, isKept }: ReturnType<typeof useStoredDraft>,
  spaceId: string | undefined,
) => {
  const errands = useErrands();
  const take = useCallback(() => {
    // Whoever is here sees the post, and how it ended.
    if (isKept && AppState.currentState !== 'background') errands.take(recordId);
  }, [errands, isKept, recordId]);
  useEffect(() => {
    const watching = errands.changed$.pipe(startWith(undefined)).subscribe(take);
    return () => watching.unsubscribe();
  }, [errands, take]);
  useReturnToApp(take);

  return useCallback(
    (text: string | undefined) =>
      isKept
        ? errands.begin({ what: 'post', recordId, name: toFirstWords(text), spaceId, page: PAGE })
        : undefined,
    [errands, isKept, recordId, spaceId],
  );
};
