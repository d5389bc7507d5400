import { entityOf } from '@/store/core/entityAdapter';
import { BaseEntitySelectors, type RootSelector } from '@/store/core/selectors';
import type { MembersSelectors } from '../members/selectors';
import type { OnlineMember } from './actions';
import type { OnlineMembersState } from './reducer';

export class OnlineMembersSelectors extends BaseEntitySelectors<OnlineMember, OnlineMembersState> {
  readonly spaceMembers: MembersSelectors['entities'];

  constructor(state: RootSelector<OnlineMembersState>, members: MembersSelectors) {
    super(state);
    this.spaceMembers = members.entities;
  }

  exceptMe = this.cs([this.entities, (root) => this.state(root)?.me], (entities, me) =>
    this.emptyCheck(Object.values(entities).filter(({ id }) => id !== me?.id)),
  );

  /** Leaves out whoever the member directory doesn't hold yet, and whoever is away. */
  onlineUsers = this.cs([this.exceptMe, (root) => this.spaceMembers(root)], (present, members) =>
    present
      .map(({ id }) => entityOf(members, id)?.member)
      .filter((member) => member !== undefined)
      .filter(({ user }) => !user.statusAway),
  );
}
