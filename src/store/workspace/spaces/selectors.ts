import type { Space } from '@/shared/records/space';
import { BaseEntitySelectors } from '@/store/core/selectors';
import type { SpacesState } from './reducer';

export class SpacesSelectors extends BaseEntitySelectors<Space, SpacesState> {
  currentItemName = this.cs([this.currentItem], (space) => space?.name);
  organizationId = this.cs([this.currentItem], (space) => space?.organizationId);
  createdAt = this.cs([this.currentItem], (space) => space?.createdAt);
  membership = this.cs([this.state], (state) => state?.membership);
  settings = this.cs([this.state], (state) => state?.settings);
  currentOrgSpaces = this.cs([this.all, this.organizationId], (spaces, organizationId) =>
    this.emptyCheck(spaces.filter((space) => space.organizationId === organizationId)),
  );
  profilePermissions = this.cs([this.state], (state) => state?.profilePermissions);
  profilePermissionsFailed = this.cs([this.state], (state) => state?.profilePermissionsFailed ?? false);
}
