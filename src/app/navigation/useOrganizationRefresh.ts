import { useCallback, useEffect, useRef } from 'react';
import { useReturnToApp } from '@/core/hooks/useReturnToApp';
import { livedTime } from '@/platform/steadyTime';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/core/hooks';
import { macrosActions } from '@/store/engage/macros/actions';
import { macrosSelectors } from '@/store/engage/macros/slice';
import { membersActions } from '@/store/workspace/members/actions';
import { organizationsActions } from '@/store/workspace/organizations/actions';
import { organizationSelectors } from '@/store/workspace/organizations/slice';
import { tagsActions } from '@/store/workspace/tags/actions';
import { userGroupsActions } from '@/store/workspace/userGroups/actions';

const HOUR_MS = 3_600_000;

/**
 * Phones keep an app alive for days. Meanwhile an organization may have closed its spaces to phones, colleagues have joined
 * it, and tags and macros were made: whoever returns after an hour finds them. What fails is asked for again by itself.
 */
export const useOrganizationRefresh = (isLoaded: boolean) => {
  const dispatch = useAppDispatch();
  const store = useAppStore();
  // The sign-in page does not wait for the code of an organization.
  const organizationId = useAppSelector((state) =>
    isLoaded ? organizationSelectors.currentItemId(state) : undefined,
  );
  const askedAt = useRef(0);
  // Choosing an organization asks for all of it.
  useEffect(() => {
    if (organizationId) askedAt.current = livedTime();
  }, [organizationId]);
  useReturnToApp(
    useCallback(() => {
      if (!organizationId || livedTime() - askedAt.current < HOUR_MS) return;
      askedAt.current = livedTime();
      dispatch(organizationsActions.fetchSettings());
      dispatch(membersActions.fetchItems({ orgId: organizationId, force: true }));
      dispatch(userGroupsActions.fetchItems(organizationId, { refetch: true }));
      dispatch(tagsActions.stateLoaded(false));
      dispatch(tagsActions.fetchItems(organizationId));
      for (const spaceId of macrosSelectors.readSpaceIds(store.getState())) {
        dispatch(macrosActions.fetchItems(spaceId, { refetch: true }));
      }
    }, [dispatch, organizationId, store]),
  );
};
