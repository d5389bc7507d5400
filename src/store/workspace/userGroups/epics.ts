import type { SpaceUserGroupApiService } from '@/api/spaceServices';
import { ownedDirectoryEpics } from '@/store/core/ownedDirectoryEpics';
import { userGroupsActions } from './actions';

export const userGroupsEpics = ownedDirectoryEpics(userGroupsActions, {
  list: (groupApi: SpaceUserGroupApiService, organizationId) => groupApi.getOrgUserGroups(organizationId),
  read: (groupApi, id) => groupApi.getById(id),
});
