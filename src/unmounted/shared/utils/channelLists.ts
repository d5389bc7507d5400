import type { ProfileGroup, SocialProfile } from '@/shared/records/profile';
import { CheckboxStatus } from '@/shared/utils/CheckboxStatus';
import { searchItemFields } from '@/shared/utils/searchItems';

export const SOCIAL_PROFILE_GROUP_SEARCH_FIELDS = ['name'] as const;

export const UPDATE_PICTURE_ALLOWED_PROFILE_TYPES = ['fb_page', 'tw_profile', 'gmb_location'] as const;
export const DELETE_PICTURE_ALLOWED_PROFILE_TYPES = ['gmb_location'] as const;
export const DELETE_COVER_PICTURE_ALLOWED_PROFILE_TYPES = ['gmb_location', 'tw_profile'] as const;
export const UPDATE_BIO_ALLOWED_PROFILE_TYPES = ['fb_page', 'tw_profile'] as const;

export const socialProfileGroupMatch = (group: ProfileGroup, term: string, matchWhenEmpty = false) =>
  searchItemFields(SOCIAL_PROFILE_GROUP_SEARCH_FIELDS, group, term, matchWhenEmpty);

export const getSocialNetworks = (profiles: readonly SocialProfile[]) =>
  new Set(profiles.map(({ network }) => network));

export const getSocialProfilesSelectionMap = (values: readonly string[]): Record<string, CheckboxStatus> =>
  Object.fromEntries(values.map((value) => [value, CheckboxStatus.checked]));

export const getSocialProfileUsername = ({ username, externalName, name }: SocialProfile) =>
  username ?? externalName ?? name;

/** The groups cut down to the given channels; those without any are left out. */
export const filterProfileGroupsByProfiles = (
  groups: readonly ProfileGroup[],
  profiles: readonly { id: string }[],
): ProfileGroup[] => {
  const ids = new Set(profiles.map(({ id }) => id));
  return groups
    .map((group) => ({ ...group, channels: (group.channels ?? []).filter((id) => ids.has(id)) }))
    .filter(({ channels }) => channels.length > 0);
};
