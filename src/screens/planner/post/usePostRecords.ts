import { useCallback, useMemo } from 'react';
import { useFocusEffect } from '@/core/hooks/page';
import { useAppDispatch, useAppSelector, useSelectorFor } from '@/store/core/hooks';
import { rejectionReasonsActions } from '@/store/publish/rejectionReasons/actions';
import { rejectionReasonsSelectors } from '@/store/publish/rejectionReasons/slice';
import { entityStoriesSelectors } from '@/store/workspace/entityStories/slice';
import { entityTaggingsSelectors } from '@/store/workspace/entityTaggings/slice';
import { membersSelectors } from '@/store/workspace/members/slice';
import { tagsSelectors } from '@/store/workspace/tags/slice';
import { useFetchColleagues } from '../../notes/useFetchColleagues';

/** What a post's page shows beside the post itself. */
export const usePostRecords = (postId: string) => {
  const dispatch = useAppDispatch();
  useFetchColleagues();
  // Nobody can reject without them. Those that are held are not read again.
  useFocusEffect(
    useCallback(() => {
      dispatch(rejectionReasonsActions.fetchActiveSpaceItems());
    }, [dispatch]),
  );

  const tags = useAppSelector(tagsSelectors.active);
  const rejectionReasons = useAppSelector(rejectionReasonsSelectors.all);
  const postTaggings = useSelectorFor(() => entityTaggingsSelectors.taggingsByEntityRef(postId), [postId]);
  const areTagsKnown = useSelectorFor(() => entityTaggingsSelectors.loadedById(postId), [postId]);
  const thread = useSelectorFor(() => entityStoriesSelectors.storiesByEntityRef(postId), [postId]);
  // After a second failure, the first reason may be mended already.
  const failedStory = thread.findLast(({ type }) => type === 'postFailed');

  const members = useAppSelector(membersSelectors.active);
  const guests = useAppSelector(membersSelectors.guest);
  const everyone = useMemo(() => [...members, ...guests], [guests, members]);
  return { tags, rejectionReasons, postTaggings, areTagsKnown, thread, failedStory, everyone };
};
