import { YouTubeConstants } from '@/shared/constants/YouTubeConstants';
import type { ComposePreferences } from '@/shared/records/composeValue';
import type { YouTubeExtras } from '@/shared/records/networkOptions';
import type { PostContentOf } from '@/shared/records/publishPost';

const createYouTubeExtras = () =>
  ({
    youTubeTags: [],
    privacyStatus: YouTubeConstants.PRIVACY_STATUSES[1],
    license: YouTubeConstants.LICENSES[0],
    madeForKids: false,
    ageRestricted: false,
    embeddable: true,
    notifySubscribers: true,
    playlist: [],
    category: null,
  }) satisfies YouTubeExtras;

export const YOUTUBE_EXTRAS_V1_INITIAL_VALUE: YouTubeExtras = createYouTubeExtras();

export const getYouTubeExtrasInitialValue = (preferences: ComposePreferences): YouTubeExtras => {
  const initial = createYouTubeExtras();
  const { youtubeVideoCategory } = preferences;
  return {
    ...initial,
    embeddable: preferences.youtubeEmbedding ?? initial.embeddable,
    madeForKids: preferences.youtubeIsMadeForKids ?? initial.madeForKids,
    license: preferences.youtubeLicense ?? initial.license,
    notifySubscribers: preferences.youtubeNotifySubscribers ?? initial.notifySubscribers,
    privacyStatus: preferences.youtubeVideoPrivacyStatus ?? initial.privacyStatus,
    category: youtubeVideoCategory ? { id: youtubeVideoCategory, name: '' } : initial.category,
  };
};

export const getYouTubeExtrasV1OuterToInner = (
  extras: YouTubeExtras | null | undefined,
  preferences: ComposePreferences,
): YouTubeExtras => ({ ...getYouTubeExtrasInitialValue(preferences), ...extras });

/** A stored post's options, as the composer keeps them. */
export const extractYouTubeExtras = ({ youTubeOptions }: PostContentOf<unknown>) => ({
  youTubeExtras: youTubeOptions ?? createYouTubeExtras(),
});
