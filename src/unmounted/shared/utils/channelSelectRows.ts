import type { SocialNetwork } from '@/shared/constants/EntityConstants';
import type { ChannelOrGroup, ProfileGroup, SocialProfile } from '@/shared/records/profile';
import { getSocialNetworkProfilesMap, getSocialNetworkProfilesMapEntries } from '@/shared/utils/channelLists';
import { createFuzzyIndex } from '@/unmounted/shared/utils/fuzzyIndex';
import { AdaptiveListConstants } from '../constants/AdaptiveListConstants';

/** A row of the channel chooser: a header, a network, a channel or a group. */
export type ChannelSelectRow = {
  channelOrGroup?: ChannelOrGroup;
  socialNetwork?: SocialNetwork;
  isHeader: boolean;
  isProfileGroup: boolean;
  isFrequentlyUsed: boolean;
};

const rowOf = (row: Partial<ChannelSelectRow>): ChannelSelectRow => ({
  isHeader: false,
  isProfileGroup: false,
  isFrequentlyUsed: false,
  ...row,
});

const groupRows = (groups: readonly ProfileGroup[]) =>
  groups.length > 0
    ? [
        rowOf({ isHeader: true, isProfileGroup: true }),
        ...groups.map((channelOrGroup) => rowOf({ channelOrGroup, isProfileGroup: true })),
      ]
    : [];

const channelRows = (profiles: readonly SocialProfile[]) =>
  profiles.length > 0
    ? [
        rowOf({ isHeader: true }),
        ...getSocialNetworkProfilesMapEntries(getSocialNetworkProfilesMap(profiles)).flatMap((network) =>
          network.profiles.length > 0
            ? [
                rowOf({ socialNetwork: network.socialNetwork, isHeader: network.profiles.length === 1 }),
                ...network.profiles.map((channelOrGroup) => rowOf({ channelOrGroup })),
              ]
            : [],
        ),
      ]
    : [];

/** Rows that are often used stand twice: in the block at the top and in their own place. */
export const getSocialProfileSelectListItems = (
  profiles: readonly SocialProfile[],
  groups: readonly ProfileGroup[],
  frequentlyUsedIds: readonly string[],
  hideGroups = false,
): ChannelSelectRow[] => {
  const rows = [...groupRows(hideGroups ? [] : groups), ...channelRows(profiles)];
  if (rows.length < AdaptiveListConstants.FREQUENTLY_USED_ORIGINAL_ITEMS_THRESHOLD) return rows;
  const frequent = frequentlyUsedIds
    .flatMap((id) => rows.find(({ channelOrGroup }) => channelOrGroup?.id === id) ?? [])
    .slice(0, AdaptiveListConstants.FREQUENTLY_USED_LIST_DISPLAY_MAX_ITEMS);
  return frequent.length > 0
    ? [rowOf({ isHeader: true, isFrequentlyUsed: true }), ...frequent, ...rows]
    : rows;
};

const SEARCH_KEYS = ['name', 'network', 'externalName', 'username'].map((field) => `channelOrGroup.${field}`);

export const toSearchableSocialProfileItems = (profiles: ChannelSelectRow[]) => ({
  profiles,
  searchIndex: createFuzzyIndex(profiles, SEARCH_KEYS),
});

export const filterProfiles = (
  term: string,
  { profiles, searchIndex }: ReturnType<typeof toSearchableSocialProfileItems>,
): ChannelSelectRow[] => {
  if (!term) return profiles;
  const found = new Map<string | undefined, ChannelSelectRow>();
  for (const { item } of searchIndex.search(term)) {
    const id = item.channelOrGroup?.id;
    if (!found.has(id)) found.set(id, item);
  }
  return [...found.values()];
};
