import { useCallback, useRef } from 'react';
import { useFocusEffect } from '@/core/hooks/page';
import { useAppDispatch } from '@/store/core/hooks';
import { plannerViewsActions } from '@/store/publish/plannerViews/actions';
import { useReturnToScreen } from './useReturnToScreen';

/**
 * Brings the planner up to date when the member comes back to it, or to the app: not every change of a post is told, and
 * none to a phone that sleeps. Whoever returns from composing a post has it read anew anyway.
 */
export const useReadAgainOnReturn = (hasComposed = false) => {
  const dispatch = useAppDispatch();
  const readAgain = useCallback(() => void dispatch(plannerViewsActions.readAgain()), [dispatch]);
  useReturnToScreen(readAgain);
  const isUpToDate = useRef(true);
  if (hasComposed) isUpToDate.current = true;
  useFocusEffect(
    useCallback(() => {
      if (!isUpToDate.current) readAgain();
      isUpToDate.current = false;
    }, [readAgain]),
  );
};
