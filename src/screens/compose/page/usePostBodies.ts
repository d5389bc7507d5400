import { useCallback } from 'react';
import { withFittingOptions } from '@/shared/compose/fittingOptions';
import { buildComposePostBodies } from '@/shared/compose/postBodies';
import type { getSocialNetworkProfilesMap } from '@/shared/utils/channelLists';
import { useAppStore } from '@/store/core/hooks';
import { mediasSelectors } from '@/store/publish/medias/slice';
import type { ComposePageForm } from './ComposePageForm';

export type ChannelsByNetwork = ReturnType<typeof getSocialNetworkProfilesMap>;

/** What goes out for the composition as it is now: one body for each channel. */
export const usePostBodies = (form: ComposePageForm, channels: ChannelsByNetwork) => {
  const store = useAppStore();
  return useCallback(() => {
    const findMedias = (ids: string[]) => mediasSelectors.mediaByIds(ids)(store.getState());
    return buildComposePostBodies(withFittingOptions(form.value, findMedias), channels);
  }, [channels, form, store]);
};
