import type { SocialNetwork } from '@/shared/constants/EntityConstants';
import type { ProfileGroup, SocialProfile } from '@/shared/records/profile';
import { CheckboxStatus } from '@/shared/utils/CheckboxStatus';
import { filterSocialProfilesByValue, getProfileGroupProfiles } from '@/shared/utils/channelLists';

type ProfileValueProperty = NonNullable<Parameters<typeof filterSocialProfilesByValue>[2]>;

export interface SelectionRules {
  profiles: readonly SocialProfile[];
  valueProperty: ProfileValueProperty;
  /** Of these a post goes to one channel. */
  multiDisabledNetworks: readonly string[];
  /** Channels that have to be connected anew cannot be chosen. */
  disableInvalidProfiles: boolean;
  disabled?: boolean;
}

const isChoosable = ({ isValid }: SocialProfile, { disableInvalidProfiles }: SelectionRules) =>
  isValid || !disableInvalidProfiles;

/** "Select all" speaks of every channel, also of those that a post takes only one of. */
export const getAllStatus = (value: readonly string[], rules: SelectionRules): CheckboxStatus => {
  if (value.length === 0) return CheckboxStatus.unchecked;
  const choices = rules.profiles.filter((profile) => isChoosable(profile, rules));
  return filterSocialProfilesByValue(choices, value, rules.valueProperty).length === choices.length
    ? CheckboxStatus.checked
    : CheckboxStatus.indeterminate;
};

/** The selection after a press on a row that stands for these channels. */
export const pressProfiles = (
  value: readonly string[],
  pressed: readonly SocialProfile[],
  status: CheckboxStatus,
  rules: SelectionRules,
): string[] => {
  const toValue = (profile: SocialProfile) => profile[rules.valueProperty] ?? [];
  if (status === CheckboxStatus.checked) {
    const removed = new Set(pressed.flatMap(toValue));
    return value.filter((one) => !removed.has(one));
  }
  const added = pressed.filter((profile) => isChoosable(profile, rules)).flatMap(toValue);
  return [...value, ...new Set(added.filter((one) => !value.includes(one)))];
};

export const socialNetworkDisabled = (
  network: SocialNetwork,
  profiles: readonly SocialProfile[],
  { disabled, multiDisabledNetworks }: SelectionRules,
) => disabled || profiles.length === 0 || multiDisabledNetworks.includes(network);

export const socialProfileDisabled = (
  profile: SocialProfile,
  value: readonly string[],
  rules: SelectionRules,
): boolean => {
  if (rules.disabled || !isChoosable(profile, rules)) return true;
  if (!rules.multiDisabledNetworks.includes(profile.network)) return false;
  const ofNetwork = rules.profiles.filter(({ network }) => network === profile.network);
  const chosen = filterSocialProfilesByValue(ofNetwork, value, rules.valueProperty);
  return chosen.length === 1 && chosen[0] !== profile;
};

export const profileGroupDisabled = (group: ProfileGroup, { profiles, disabled }: SelectionRules) =>
  disabled || !getProfileGroupProfiles(group, profiles).some(({ isValid }) => isValid);
