import type { UserGroup } from '@/shared/records/userGroup';
import { entitiesOf, entityOf } from '@/store/core/entityAdapter';
import { BaseEntitySelectors, type RootSelector } from '@/store/core/selectors';
import type { SpacesSelectors } from '../spaces/selectors';
import type { UserGroupsState } from './reducer';

export class UserGroupsSelectors extends BaseEntitySelectors<UserGroup, UserGroupsState> {
  /** The organization's groups; `all` holds those of the current space. */
  readonly org: RootSelector<UserGroup[]>;

  constructor(state: RootSelector<UserGroupsState>, spaces: SpacesSelectors) {
    super(state);
    const { cs } = this;
    const directoryIds = cs([state], (own) => own?.directoryIds);
    this.org = cs([directoryIds, this.entities], (ids, entities) =>
      this.emptyCheck(entitiesOf(entities, ids ?? [])),
    );
    this.all = cs([this.org, spaces.currentItemId], (groups, spaceId) =>
      this.emptyCheck(
        groups.filter(
          ({ spaceMemberships }) =>
            spaceId && spaceMemberships?.some((membership) => membership.spaceId === spaceId),
        ),
      ),
    );
  }

  loadingById(id: string) {
    return this.cs([this.state], (state) => entityOf(state?.requests ?? {}, id)?.loading ?? false);
  }

  errorById(id: string) {
    return this.cs([this.state], (state) => entityOf(state?.requests ?? {}, id)?.error);
  }
}
