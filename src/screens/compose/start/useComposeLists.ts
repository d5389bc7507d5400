import { useCallback, useEffect } from 'react';
import { useReturnToApp } from '@/core/hooks/useReturnToApp';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/core/hooks';
import { approvalWorkflowsActions } from '@/store/publish/approvalWorkflows/actions';
import { categoriesActions } from '@/store/publish/categories/actions';
import { plannerViewsActions } from '@/store/publish/plannerViews/actions';
import { plannerViewsSelectors } from '@/store/publish/plannerViews/slice';
import { urlShortnerDomainsActions } from '@/store/publish/urlShortnerDomains/actions';
import { membersActions } from '@/store/workspace/members/actions';
import { organizationSelectors } from '@/store/workspace/organizations/slice';
import { profileGroupsActions } from '@/store/workspace/profileGroups/actions';
import { profilesActions } from '@/store/workspace/profiles/actions';
import { profilesSelectors } from '@/store/workspace/profiles/slice';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { userGroupsActions } from '@/store/workspace/userGroups/actions';

/**
 * Reads what the composer offers to choose from. Opened by a link, it begins before the space is chosen. An edited post
 * has its channel, which must not go from under it.
 */
export const useComposeLists = ({ isEditing = false } = {}) => {
  const dispatch = useAppDispatch();
  const store = useAppStore();
  const spaceId = useAppSelector(spacesSelectors.currentItemId);
  // Channels are connected on the web, and anew when a network has let them go: a list of this morning hides them.
  const readChannels = useCallback(() => {
    const state = store.getState();
    const organizationId = organizationSelectors.currentItemId(state);
    const isListOld = !isEditing && profilesSelectors.stateLoaded(state) && organizationId;
    dispatch(
      isListOld
        ? profilesActions.fetchItems({ organizationId, refetch: true })
        : profilesActions.fetchActiveOrgItems(),
    );
  }, [dispatch, isEditing, store]);
  useReturnToApp(readChannels);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each space has lists of its own
  useEffect(() => {
    dispatch(membersActions.fetchActiveOrgItems());
    dispatch(userGroupsActions.fetchActiveOrgItems());
    readChannels();
    dispatch(profileGroupsActions.fetchActiveOrgItems());
    dispatch(approvalWorkflowsActions.fetchActiveSpaceItems());
    // Asked for again, they would come back empty, and the planner behind this page with them.
    if (!plannerViewsSelectors.stateLoaded(store.getState())) {
      dispatch(plannerViewsActions.fetchActiveSpaceItems());
    }
    dispatch(categoriesActions.fetchActiveSpaceItems());
    dispatch(urlShortnerDomainsActions.fetchActiveSpaceItems());
  }, [dispatch, readChannels, spaceId, store]);
};
