import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useRef } from 'react';
import { useAppDispatch } from '@/store/core/hooks';
import { plannerViewsActions } from '@/store/publish/plannerViews/actions';

/**
 * Brings the planner up to date when the member comes back to it: not every change of a post is told. Whoever returns
 * from composing a post has it read anew anyway.
 */
export const useReadAgainOnReturn = (hasComposed = false) => {
  const dispatch = useAppDispatch();
  const isUpToDate = useRef(true);
  if (hasComposed) isUpToDate.current = true;
  useFocusEffect(
    useCallback(() => {
      if (!isUpToDate.current) dispatch(plannerViewsActions.readAgain());
      isUpToDate.current = false;
    }, [dispatch]),
  );
};
