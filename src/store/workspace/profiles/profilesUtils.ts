import type { ApiListResponse } from '@/api/http/ApiListResponse';
import type { SocialProfile, StoredProfile } from '@/shared/records/profile';
import { normalizeEntity } from '@/store/core/normalizeEntity';
import { normalizeCreator, normalizeCreators } from '../createdBys/creators';

const normalizeProfile = (profile: SocialProfile) => normalizeEntity(profile, ['createdBy']);
const normalizeProfiles = (profiles: readonly SocialProfile[]) => profiles.map(normalizeProfile);

const normalizeProfileItem = (profile: SocialProfile) => {
  const { createdBysAction, entity } = normalizeCreator(profile);
  return { createdBysAction, entity: entity as StoredProfile };
};

const normalizeProfilesListResponse = ({ data, meta }: ApiListResponse<SocialProfile>) => {
  const { createdBysAction, entities } = normalizeCreators(data);
  return { createdBysAction, normalizedResponse: { data: entities as StoredProfile[], meta } };
};

export const profilesUtils = {
  normalizeProfile,
  normalizeProfiles,
  normalizeProfileItem,
  normalizeProfilesListResponse,
};
