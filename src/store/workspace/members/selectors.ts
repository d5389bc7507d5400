import type { Member } from '@/shared/records/member';
import type { SpaceMembership } from '@/shared/records/space';
import { createEntityLister, entityOf } from '@/store/core/entityAdapter';
import { createPicker } from '@/store/core/memoSelector';
import { BaseEntitySelectors, type RootSelector } from '@/store/core/selectors';
import type { SpacesSelectors } from '../spaces/selectors';
import type { UserGroupsSelectors } from '../userGroups/selectors';
import type { MemberEntity } from './actions';
import { type MembersState, memberKey } from './reducer';

export const extractMember = ({ member }: MemberEntity) => member;
export const extractMembers = (entries: readonly MemberEntity[]) => entries.map(extractMember);

// An inactive guest is in none of the three.
const isActive = (member: Member) => Boolean(member.isActive && !member.isGuest);
const isArchived = (member: Member) => !member.isActive && !member.isGuest;
const isGuest = (member: Member) => Boolean(member.isActive && member.isGuest);

const membersThat = (test: (member: Member) => boolean) =>
  createPicker(({ member }: MemberEntity) => (test(member) ? member : undefined));

const hasSpace = (memberships: readonly SpaceMembership[] | undefined, spaceId: string) =>
  memberships?.some((membership) => membership.spaceId === spaceId) ?? false;

/** `org` and its kin hold the whole organization; `all` and its kin the members of the current space. */
export class MembersSelectors extends BaseEntitySelectors<MemberEntity, MembersState> {
  readonly org: RootSelector<MemberEntity[]>;
  readonly orgMembers: RootSelector<Member[]>;
  readonly orgActive: RootSelector<Member[]>;
  readonly orgArchived: RootSelector<Member[]>;
  readonly orgGuest: RootSelector<Member[]>;
  readonly members: RootSelector<Member[]>;
  readonly active: RootSelector<Member[]>;
  readonly archived: RootSelector<Member[]>;
  readonly guest: RootSelector<Member[]>;
  readonly namesById: RootSelector<Record<string, string | undefined>>;
  readonly getCurrentMember: RootSelector<Member | undefined>;

  constructor(state: RootSelector<MembersState>, spaces: SpacesSelectors, userGroups: UserGroupsSelectors) {
    super(state);
    const { cs } = this;
    const directoryIds = cs([state], (own) => own?.directoryIds);

    const list = createEntityLister<MemberEntity>();
    this.org = cs([directoryIds, this.entities], (ids, entities) => (ids ? list(ids, entities) : []));
    const pickOfSpace = cs([spaces.currentItemId, userGroups.entities], (spaceId, groups) => {
      if (!spaceId) return () => [];
      const groupsOfSpace = new Set(
        Object.values(groups)
          .filter(({ spaceMemberships }) => hasSpace(spaceMemberships, spaceId))
          .map(({ id }) => id),
      );
      const isOfSpace = (member: Member) =>
        member.isOwner ||
        hasSpace(member.spaceMemberships, spaceId) ||
        member.userGroups?.some((id) => groupsOfSpace.has(id));
      return createPicker((entry: MemberEntity) => (isOfSpace(entry.member) ? entry : undefined));
    });
    this.all = cs([this.org, pickOfSpace], (entries, pick) => pick(entries));

    this.orgMembers = cs([this.org], extractMembers);
    this.orgActive = cs([this.orgMembers], (members) => members.filter(isActive));
    this.orgArchived = cs([this.orgMembers], (members) => members.filter(isArchived));
    this.orgGuest = cs([this.orgMembers], (members) => members.filter(isGuest));

    this.members = cs([this.all], extractMembers);
    this.active = cs([this.all], membersThat(isActive));
    this.archived = cs([this.all], membersThat(isArchived));
    this.guest = cs([this.all], membersThat(isGuest));

    this.namesById = cs([this.entities], (entities) =>
      Object.fromEntries(Object.values(entities).map(({ id, member }) => [id, member.user.name])),
    );
    this.getCurrentMember = cs([this.currentItem], (entry) => entry?.member);
  }

  getMemberById(userId: string | undefined | null) {
    return this.cs([this.itemById(userId)], (entry) => entry?.member);
  }

  loadingById(userId: string) {
    return this.cs([this.state], (state) => state?.requests?.[memberKey(userId)] !== undefined);
  }

  errorById(userId: string) {
    return this.cs([this.state], (state) => entityOf(state?.itemErrors ?? {}, userId));
  }
}
