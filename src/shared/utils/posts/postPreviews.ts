import { LinkedInConstants } from '@/shared/constants/LinkedInConstants';
import type { PostContentOf, PublishPostOf } from '@/shared/records/publishPost';
import { getPinterestOptions } from './postContent';

/** The rows of a pin's preview. */
export const getPinterestOptionsArray = (
  content: PostContentOf<unknown>,
): { key: string; value: string }[] => {
  const options = getPinterestOptions(content);
  if (!options) return [];
  const rows = { title: options.pinTitle, description: content.text, link: options.pinLink };
  return Object.entries(rows).flatMap(([key, value]) => (value ? [{ key, value }] : []));
};

/** The parts of a thread as previews that look like posts. */
export const getTwitterThreadsPreview = <Media>({
  createdAt,
  channel,
  permalink,
  type,
  twitterThreads,
}: Pick<PublishPostOf<Media>, 'createdAt' | 'channel' | 'permalink' | 'type' | 'twitterThreads'>) =>
  (twitterThreads?.posts ?? []).map(({ content }) => ({ createdAt, channel, permalink, type, content }));

/** How long a poll runs: days on LinkedIn, minutes on X. */
export const getFormattedPollDuration = (
  network: string | null | undefined,
  duration: number,
): string | { days: number; hours: number; minutes: number } => {
  if (network === 'twitter') {
    return {
      days: Math.floor(duration / 1440),
      hours: Math.floor(duration / 60) % 24,
      minutes: duration % 60,
    };
  }
  const option =
    network === 'linkedin' && LinkedInConstants.POLL_DURATION_OPTIONS.find(({ value }) => value === duration);
  return option ? option.label : String(duration);
};
