import { useMemo } from 'react';
import { COMPOSE_MULTIPLE_PROFILES_DISABLED_SOCIAL_NETWORKS } from '@/shared/compose/composeNetworks';
import {
  filterSocialProfilesByValue,
  getSocialNetworkProfilesMap,
  getSocialNetworkProfilesMapEntries,
} from '@/shared/utils/channelLists';
import { useAppSelector } from '@/store/core/hooks';
import { urlShortnerDomainsSelectors } from '@/store/publish/urlShortnerDomains/slice';
import { membersSelectors } from '@/store/workspace/members/slice';
import { profilesSelectors } from '@/store/workspace/profiles/slice';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { tagsSelectors } from '@/store/workspace/tags/slice';
import { userGroupsSelectors } from '@/store/workspace/userGroups/slice';
import { useComposePage } from '../form/ComposePageProvider';
import { useComposeValue } from '../form/useComposeField';

export const PROFILE_VALUE_PROPERTY = 'id';
export const ONE_CHANNEL_NETWORKS = [...COMPOSE_MULTIPLE_PROFILES_DISABLED_SOCIAL_NETWORKS];

/** The chosen channels, together and by network, and what every tab of the form is given. */
export const useFormTabsPage = () => {
  const spaceId = useAppSelector(spacesSelectors.currentItemId);
  // "Select all" must not choose a channel that takes no posts, as one for chats.
  const all = useAppSelector(profilesSelectors.publishProfiles);
  const isThread = useComposeValue('type') === 'twitterThreads';
  // No other network has threads.
  const channels = useMemo(
    () => (isThread ? all.filter(({ network }) => network === 'twitter') : all),
    [all, isThread],
  );
  const chosenIds = useComposeValue('socialProfiles');
  const domains = useAppSelector(urlShortnerDomainsSelectors.all);
  const tags = useAppSelector(tagsSelectors.active);
  const users = useAppSelector(membersSelectors.active);
  const groups = useAppSelector(userGroupsSelectors.all);
  const { postPreviewsMetadata, previewedForms } = useComposePage();
  const metadata = useMemo(
    () =>
      postPreviewsMetadata.map((preview) => ({
        ...preview,
        counted: previewedForms?.[preview.profile?.network ?? ''],
      })),
    [postPreviewsMetadata, previewedForms],
  );

  const profiles = useMemo(
    () => filterSocialProfilesByValue(channels, chosenIds, PROFILE_VALUE_PROPERTY),
    [channels, chosenIds],
  );
  const entries = useMemo(
    () =>
      getSocialNetworkProfilesMapEntries(getSocialNetworkProfilesMap(profiles)).filter(
        (entry) => entry.profiles.length > 0,
      ),
    [profiles],
  );
  return {
    channels,
    profiles,
    entries,
    tabProps: spaceId ? { spaceId, domains, tags, users, groups, metadata } : undefined,
  };
};
