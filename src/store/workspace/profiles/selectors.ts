import { type Channel, EntityConstants, type ProfileType } from '@/shared/constants/EntityConstants';
import type { SocialProfile, StoredProfile } from '@/shared/records/profile';
import type { EntityId } from '@/store/core/actions';
import { entityOf } from '@/store/core/entityAdapter';
import { type RootSelector, SpacelessEntitySelectors } from '@/store/core/selectors';
import { joinCreators } from '../createdBys/creators';
import type { CreatedBysSelectors } from '../createdBys/selectors';
import type { SpacesSelectors } from '../spaces/selectors';
import { type ProfilesState, profileRequestKeys } from './reducer';

const PUBLISHING_NETWORKS: ReadonlySet<string> = new Set(EntityConstants.SOCIAL_NETWORKS);

/** Hands out channels with their creator, or null where the creator isn't known. */
export class ProfilesSelectors extends SpacelessEntitySelectors<SocialProfile, ProfilesState> {
  orgActive = this.cs([this.org], (profiles) => profiles.filter(({ isValid }) => isValid));
  orgInactive = this.cs([this.org], (profiles) => profiles.filter(({ isValid }) => !isValid));
  active = this.cs([this.all], (profiles) => profiles.filter(({ isValid }) => isValid));
  inactive = this.cs([this.all], (profiles) => profiles.filter(({ isValid }) => !isValid));
  activeWithMissingPermissions = this.cs([this.active], (profiles) =>
    profiles.filter(({ isMissingPermission }) => isMissingPermission),
  );
  publishProfiles = this.cs([this.all], (profiles) =>
    profiles.filter(({ network }) => PUBLISHING_NETWORKS.has(network)),
  );
  publishProfilesWithCreateAccess: RootSelector<SocialProfile[]>;

  constructor(state: RootSelector<ProfilesState>, createdBys: CreatedBysSelectors, spaces: SpacesSelectors) {
    super(state, spaces, joinCreators<SocialProfile, StoredProfile>(state, createdBys));
    this.publishProfilesWithCreateAccess = this.cs(
      [this.publishProfiles, spaces.profilePermissions],
      (profiles, permissions) => profiles.filter(({ id }) => permissions?.[id]?.includes('POST_CREATE')),
    );
  }

  loadingById(id: EntityId) {
    return this.cs([this.state], (state) => state?.requests?.[profileRequestKeys.item(id)] !== undefined);
  }

  errorById(id: EntityId) {
    return this.cs([this.state], (state) => entityOf(state?.itemErrors ?? {}, id));
  }

  profilesByNetwork(network: Channel | Channel[]) {
    const networks = [network].flat();
    return this.cs([this.active], (profiles) =>
      profiles.filter((profile) => networks.includes(profile.network)),
    );
  }

  profilesByType(type: ProfileType) {
    return this.cs([this.all], (profiles) => profiles.filter((profile) => profile.type === type));
  }
}
