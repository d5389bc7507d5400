import type { SocialProfileGroupApiService } from '@/api/spaceServices';
import { ownedDirectoryEpics } from '@/store/core/ownedDirectoryEpics';
import { profileGroupsActions } from './actions';

export const profileGroupsEpics = ownedDirectoryEpics(profileGroupsActions, {
  list: (groupApi: SocialProfileGroupApiService, organizationId) => groupApi.getProfileGroups(organizationId),
  read: (groupApi, id) => groupApi.getById(id),
  changes: [profileGroupsActions.updateProfileGroupMembership],
});
