import type { UserGroup } from '@/shared/records/userGroup';
import { ListedDirectorySelectors } from '@/store/core/listedDirectory';
import type { RootSelector } from '@/store/core/selectors';
import type { SpacesSelectors } from '../spaces/selectors';
import type { UserGroupsState } from './reducer';

export class UserGroupsSelectors extends ListedDirectorySelectors<UserGroup, UserGroupsState> {
  constructor(state: RootSelector<UserGroupsState>, spaces: SpacesSelectors) {
    super(state);
    this.all = this.cs([this.org, spaces.currentItemId], (groups, spaceId) =>
      this.emptyCheck(
        groups.filter(
          ({ spaceMemberships }) =>
            spaceId && spaceMemberships?.some((membership) => membership.spaceId === spaceId),
        ),
      ),
    );
  }
}
