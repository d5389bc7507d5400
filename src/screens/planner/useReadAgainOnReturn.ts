import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useRef } from 'react';
import { useAppDispatch } from '@/store/core/hooks';
import { plannerViewsActions } from '@/store/publish/plannerViews/actions';

/** Brings the planner up to date when the member comes back to it: not every change of a post is told. */
export const useReadAgainOnReturn = () => {
  const dispatch = useAppDispatch();
  const isFirst = useRef(true);
  useFocusEffect(
    useCallback(() => {
      if (!isFirst.current) dispatch(plannerViewsActions.readAgain());
      isFirst.current = false;
    }, [dispatch]),
  );
};
