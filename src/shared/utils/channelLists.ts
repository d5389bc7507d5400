import { EntityConstants, type SocialNetwork } from '../constants/EntityConstants';
import type { ProfileGroup, SocialProfile } from '../records/profile';
import { CheckboxStatus } from './CheckboxStatus';
import { sanitizeTerm, searchItemFields } from './searchItems';

/** The field of a channel whose values a selection holds. */
type ProfileValueKey = 'id' | 'externalName' | 'name' | 'username';
type NetworkProfilesMap<Profile = SocialProfile> = Record<SocialNetwork, Profile[]>;
type NetworkProfiles = { socialNetwork: SocialNetwork; profiles: SocialProfile[] };

const DEFAULT_VALUE_KEY = EntityConstants.IDENTIFIER_KEYS[0] as 'id';

export const SOCIAL_PROFILE_SEARCH_FIELDS = ['externalName', 'username', 'name', 'network'] as const;
export const socialProfileMatch = (profile: SocialProfile, term: string, matchWhenEmpty = false) =>
  searchItemFields(SOCIAL_PROFILE_SEARCH_FIELDS, profile, term, matchWhenEmpty);

/** One list for every publishing network, in their order; channels of other kinds are left out. */
export const getSocialNetworkProfilesMap = (profiles: readonly SocialProfile[]): NetworkProfilesMap =>
  Object.fromEntries(
    EntityConstants.SOCIAL_NETWORKS.map((network) => [
      network,
      profiles.filter((profile) => profile.network === network),
    ]),
  ) as NetworkProfilesMap;

export const getSocialNetworkProfilesMapEntries = (map: Partial<NetworkProfilesMap>): NetworkProfiles[] =>
  Object.entries(map).map(([socialNetwork, profiles]) => ({
    socialNetwork: socialNetwork as SocialNetwork,
    profiles: profiles ?? [],
  }));

export const filterSocialProfilesByValue = (
  profiles: readonly SocialProfile[],
  values: readonly string[],
  valueKey: ProfileValueKey = DEFAULT_VALUE_KEY,
) => {
  const wanted = new Set<string | undefined>(values);
  return profiles.filter((profile) => wanted.has(profile[valueKey]));
};

/** A term that names the network keeps all its channels. */
export const filterSocialNetworkProfilesMapEntries = (
  entries: readonly NetworkProfiles[],
  term: string,
): NetworkProfiles[] => {
  const wanted = sanitizeTerm(term);
  return entries
    .map(({ socialNetwork, profiles }) => ({
      socialNetwork,
      profiles: socialNetwork.includes(wanted)
        ? profiles
        : profiles.filter((profile) => socialProfileMatch(profile, wanted, true)),
    }))
    .filter(({ profiles }) => profiles.length > 0);
};

export const getProfilesSelectionMap = (
  profiles: readonly SocialProfile[],
  values: readonly string[],
  valueKey?: ProfileValueKey,
  onlyValid = true,
): CheckboxStatus => {
  const choices = onlyValid ? profiles.filter(({ isValid }) => isValid) : profiles;
  const count = filterSocialProfilesByValue(choices, values, valueKey).length;
  if (count === 0) return CheckboxStatus.unchecked;
  return count === choices.length ? CheckboxStatus.checked : CheckboxStatus.indeterminate;
};

export const getSocialNetworksSelectionMap = (
  map: Partial<NetworkProfilesMap>,
  values: readonly string[],
  valueKey?: ProfileValueKey,
  onlyValid?: boolean,
) =>
  Object.fromEntries(
    getSocialNetworkProfilesMapEntries(map).map(({ socialNetwork, profiles }) => [
      socialNetwork,
      getProfilesSelectionMap(profiles, values, valueKey, onlyValid),
    ]),
  ) as Record<SocialNetwork, CheckboxStatus>;

export const getProfileGroupProfiles = <Profile extends { id: string }>(
  { channels }: ProfileGroup,
  profiles: readonly Profile[],
) => {
  const members = new Set(channels);
  return profiles.filter(({ id }) => members.has(id));
};

export const getSocialProfileGroupsSelectionMap = (
  groups: readonly ProfileGroup[],
  profiles: readonly SocialProfile[],
  values: readonly string[],
  valueKey: ProfileValueKey = DEFAULT_VALUE_KEY,
  onlyValid?: boolean,
): Record<string, CheckboxStatus> =>
  Object.fromEntries(
    groups.map((group) => [
      group[valueKey as 'id'],
      getProfilesSelectionMap(getProfileGroupProfiles(group, profiles), values, valueKey, onlyValid),
    ]),
  );
