import { useCallback } from 'react';
import { useFocusEffect } from '@/core/hooks/page';
import { NavigationGuardStateType, useNavigationGuardState } from '@/core/hooks/useNavigationGuardState';
import { useSelectorFor, useStoreRequest } from '@/store/core/hooks';
import { plannerPostsSelectors } from '@/store/publish/plannerPosts/slice';
import { entityStoriesActions } from '@/store/workspace/entityStories/actions';
import { useApiErrorText } from '@/ui/shared/feedback/useApiErrorText';

/** Reads what happened to a post and what the team noted on it, each time that the member comes to its page. */
export const useFetchPostStories = (postId: string) => {
  const request = useStoreRequest();
  const toText = useApiErrorText();
  const isHeld = useSelectorFor(() => plannerPostsSelectors.loadedById(postId), [postId]);
  const [guard, setGuard] = useNavigationGuardState();

  useFocusEffect(
    useCallback(() => {
      if (!isHeld) return;
      const reading = request(entityStoriesActions.fetchItem, postId).subscribe({
        next: () => setGuard({ type: NavigationGuardStateType.success }),
        error: (error) =>
          setGuard((last) =>
            // What was read before goes on being shown.
            last.type === NavigationGuardStateType.success
              ? last
              : { type: NavigationGuardStateType.failed, message: toText(error) },
          ),
      });
      return () => reading.unsubscribe();
    }, [isHeld, postId, request, setGuard, toText]),
  );
  return guard;
};
