import { useCallback } from 'react';
import { useFocusEffect } from '@/core/hooks/page';
import {
  failedGuard,
  NavigationGuardStateType,
  useNavigationGuardState,
} from '@/core/hooks/useNavigationGuardState';
import { useSelectorFor, useStoreRequest } from '@/store/core/hooks';
import { plannerPostsSelectors } from '@/store/publish/plannerPosts/slice';
import { entityStoriesActions } from '@/store/workspace/entityStories/actions';

/** Reads what happened to a post and what the team noted on it, each time that the member comes to its page. */
export const useFetchPostStories = (postId: string) => {
  const request = useStoreRequest();
  const isHeld = useSelectorFor(() => plannerPostsSelectors.loadedById(postId), [postId]);
  const [guard, setGuard] = useNavigationGuardState();

  useFocusEffect(
    useCallback(() => {
      if (!isHeld) return;
      const reading = request(entityStoriesActions.fetchItem, postId).subscribe({
        next: () => setGuard({ type: NavigationGuardStateType.success }),
        // What was read before goes on being shown.
        error: (error) =>
          setGuard((last) => (last.type === NavigationGuardStateType.success ? last : failedGuard(error))),
      });
      return () => reading.unsubscribe();
    }, [isHeld, postId, request, setGuard]),
  );
  return guard;
};
