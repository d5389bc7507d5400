import type { ApiListResponse } from '@/api/http/ApiListResponse';
import type { CreatedBy } from '@/shared/records/createdBy';
import type { SocialProfile, StoredProfile } from '@/shared/records/profile';
import {
  extractNormalizedEntitiesMainEntities,
  extractNormalizedEntitiesSubEntities,
  normalizeEntity,
} from '@/store/core/normalizeEntity';
import { createdBysActions } from '../createdBys/actions';

const normalizeProfile = (profile: SocialProfile) => normalizeEntity(profile, ['createdBy']);
const normalizeProfiles = (profiles: readonly SocialProfile[]) => profiles.map(normalizeProfile);

/** Puts the creators into their own slice, or nothing where no channel names one. */
const createdBysActionOf = (normalized: ReturnType<typeof normalizeProfiles>) => {
  const creators = extractNormalizedEntitiesSubEntities(normalized, 'createdBy').filter(Boolean);
  return creators.length > 0 ? createdBysActions.addMany(creators as CreatedBy[]) : undefined;
};

const normalizeProfileItem = (profile: SocialProfile) => {
  const normalized = normalizeProfile(profile);
  return { createdBysAction: createdBysActionOf([normalized]), entity: normalized.entity as StoredProfile };
};

const normalizeProfilesListResponse = ({ data, meta }: ApiListResponse<SocialProfile>) => {
  const normalized = normalizeProfiles(data);
  return {
    createdBysAction: createdBysActionOf(normalized),
    normalizedResponse: { data: extractNormalizedEntitiesMainEntities(normalized) as StoredProfile[], meta },
  };
};

export const profilesUtils = {
  normalizeProfile,
  normalizeProfiles,
  normalizeProfileItem,
  normalizeProfilesListResponse,
};
