import type { ProfileGroup } from '@/shared/records/profile';
import type { EntityId } from '@/store/core/actions';
import { entityOf } from '@/store/core/entityAdapter';
import { SpacelessEntitySelectors } from '@/store/core/selectors';
import type { ProfileGroupsState } from './reducer';

export class ProfileGroupsSelectors extends SpacelessEntitySelectors<ProfileGroup, ProfileGroupsState> {
  loadingById(id: EntityId) {
    return this.cs([this.state], (state) => entityOf(state?.requests ?? {}, id)?.loading ?? false);
  }

  errorById(id: EntityId) {
    return this.cs([this.state], (state) => entityOf(state?.requests ?? {}, id)?.error);
  }
}
