import { useCallback } from 'react';
import { withMedias } from '@/shared/compose/composePage';
import { withFittingOptions } from '@/shared/compose/fittingOptions';
import { buildComposePostBodies } from '@/shared/compose/postBodies';
import type { getSocialNetworkProfilesMap } from '@/shared/utils/channelLists';
import { isUploadPlace } from '@/shared/utils/media/MediaUploadQueueItem';
import { useAppStore } from '@/store/core/hooks';
import { mediasSelectors } from '@/store/publish/medias/slice';
import type { ComposePageForm } from './ComposePageForm';

export type ChannelsByNetwork = ReturnType<typeof getSocialNetworkProfilesMap>;

/** What goes out for the composition, as it is now if no other value is given: one body for each channel. */
export const usePostBodies = (form: ComposePageForm, channels: ChannelsByNetwork) => {
  const store = useAppStore();
  return useCallback(
    (value = form.value) => {
      const findMedias = (ids: string[]) => mediasSelectors.mediaByIds(ids)(store.getState());
      const whole = withMedias(value, (ids) => ids.filter((id) => !isUploadPlace(id)));
      return buildComposePostBodies(withFittingOptions(whole, findMedias), channels);
    },
    [channels, form, store],
  );
};
