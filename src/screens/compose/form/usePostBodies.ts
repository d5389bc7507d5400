import { useCallback } from 'react';
import { withMedias } from '@/shared/compose/composePage';
import { withFittingOptions } from '@/shared/compose/fittingOptions';
import { buildComposePostBodies } from '@/shared/compose/postBodies';
import type { SocialProfile } from '@/shared/records/profile';
import { getSocialNetworkProfilesMap } from '@/shared/utils/channelLists';
import { isUploadPlace } from '@/shared/utils/media/MediaUploadQueueItem';
import { useAppStore } from '@/store/core/hooks';
import { mediasSelectors } from '@/store/publish/medias/slice';
import { profilesSelectors } from '@/store/workspace/profiles/slice';
import type { ComposePageForm } from './ComposePageForm';

export type ChannelsByNetwork = ReturnType<typeof getSocialNetworkProfilesMap>;

/** Those that can publish, by network. */
export const toChosenChannels = (
  channels: readonly SocialProfile[],
  chosen: readonly string[],
): ChannelsByNetwork =>
  getSocialNetworkProfilesMap(chosen.flatMap((id) => channels.find((channel) => channel.id === id) ?? []));

/** What goes out for the composition, as it is now if no other value is given: one body for each channel. */
export const usePostBodies = (form: ComposePageForm) => {
  const store = useAppStore();
  return useCallback(
    (value = form.value) => {
      const state = store.getState();
      const findMedias = (ids: string[]) => mediasSelectors.mediaByIds(ids)(state);
      // What is drawn may lag behind the choice.
      const channels = toChosenChannels(profilesSelectors.publishProfiles(state), value.socialProfiles);
      const whole = withMedias(value, (ids) => ids.filter((id) => !isUploadPlace(id)));
      return buildComposePostBodies(withFittingOptions(whole, findMedias), channels);
    },
    [form, store],
  );
};
