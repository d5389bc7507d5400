import { useEffect, useMemo, useRef, useState } from 'react';
import { isNotFound } from '@/api/http/ApiError';
import {
  failedGuard,
  type NavigationGuardState,
  NavigationGuardStateType,
} from '@/core/hooks/useNavigationGuardState';
import { useAppDispatch, useSelectorFor } from '@/store/core/hooks';
import { plannerPostsActions } from '@/store/publish/plannerPosts/actions';
import { plannerPostsSelectors } from '@/store/publish/plannerPosts/slice';
import { useCurrentRecord } from '../../useCurrentRecord';
import { useOfferEdit } from './useOfferEdit';

const { fetchItem, setCurrentItemId } = plannerPostsActions;

const POSTS = {
  currentItemId: plannerPostsSelectors.currentItemId,
  setCurrentItemId,
  reread: (id: string) => fetchItem(id, { restart: true }),
};

/**
 * Reads a post. One that is held shows at once, meanwhile. The guard fails when the service does not hand it out, or
 * when the post goes while it is shown.
 */
export const useFetchPostDetail = (postId: string): NavigationGuardState => {
  const dispatch = useAppDispatch();
  const isHeld = useSelectorFor(() => plannerPostsSelectors.loadedById(postId), [postId]);
  const error = useSelectorFor(() => plannerPostsSelectors.read(postId), [postId])?.error;
  // The error of an earlier opening tells nothing about this one.
  const [isAsked, setIsAsked] = useState(false);
  const wasHeld = useRef(isHeld);
  wasHeld.current ||= isHeld;

  useEffect(() => {
    dispatch(fetchItem(postId));
    setIsAsked(true);
  }, [dispatch, postId]);
  useCurrentRecord(POSTS, postId, isHeld);

  const isGone = !isHeld && (wasHeld.current || (isAsked && !!error));
  useOfferEdit(postId, isGone && (!error || isNotFound(error)));
  return useMemo(() => {
    if (isHeld) return { type: NavigationGuardStateType.success };
    if (!isGone) return { type: NavigationGuardStateType.pending };
    // A refusal can pass, and what failed there is still to be mended.
    if (error) return failedGuard(error, isNotFound(error) ? postId : undefined);
    return { type: NavigationGuardStateType.failed, goneId: postId };
  }, [error, isGone, isHeld, postId]);
};
