/*
 * Holds the choices for a YouTube video and a configurable help address.
 */
import { serviceSettings } from '@/platform/settings/serviceSettings';

export const YouTubeConstants = {
  PRIVACY_STATUSES: ['private', 'public', 'unlisted'],
  LICENSES: ['creativeCommon', 'youtube'],
  EMBEDDABLE_LEARN_MORE_URL: serviceSettings.VIDEO_EMBEDDING_HELP_URL,
} as const;
