import { useEffect } from 'react';
import { useAppDispatch } from '@/store/core/hooks';
import { membersActions } from '@/store/workspace/members/actions';
import { userGroupsActions } from '@/store/workspace/userGroups/actions';

/** Reads the members and groups who can be mentioned in a note or given a conversation. */
export const useFetchColleagues = () => {
  const dispatch = useAppDispatch();
  useEffect(() => {
    dispatch(membersActions.fetchActiveSpaceItems());
    dispatch(userGroupsActions.fetchActiveOrgItems());
  }, [dispatch]);
};
