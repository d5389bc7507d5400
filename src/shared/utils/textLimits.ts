import type { Channel } from '@/shared/constants/EntityConstants';
import { tweetParser } from './tweetParser';

/**
 * How long a post may be on each network; 0 for channels on which nothing is published. Of a reply the service tells it:
 * `replyBox.maxTextLength`.
 */
export const SN_TEXT_MAX_LENGTH = {
  twitter: 280,
  /** Long-form posts. */
  twitter_verified: 25000,
  facebook: 16000,
  instagram: 2200,
  linkedin: 3000,
  gmb: 1500,
  pinterest: 500,
  youtube: 5000,
  playstore: 0,
  apple_business: 0,
  wechat: 0,
  whatsapp: 0,
  line: 0,
  appstore: 0,
  bluesky: 300,
  reddit: 0,
  tiktok: 2200,
  threads: 500,
  web: 0,
  meta: 0,
  trustpilot: 0,
} as const satisfies Record<Channel | 'twitter_verified', number>;

/**
 * X's own rules look for the end of an address at every letter, which takes seconds in a long text. So it is counted in
 * pieces that end where an address does; where nothing ends, a piece without a path is longer than any host.
 */
const PIECES =
  /[\s\S]{1,500}(?:(?<=[\s。、！？」）])|$)|[^\s。、！？」）]+\/[^\s。、！？」）]*|[\s\S]{1,500}/gu;

const weightOf = (text: string) => {
  const { parseTweet } = tweetParser();
  return (text.match(PIECES) ?? []).reduce((sum, piece) => sum + parseTweet(piece).weightedLength, 0);
};

/** As many pieces as are too much for one post: the rest need not be read to find where it is cut. */
const tooMuchOf = (text: string) => {
  let start = '';
  for (const [piece] of text.matchAll(PIECES)) {
    start += piece;
    if (weightOf(start) > SN_TEXT_MAX_LENGTH.twitter) break;
  }
  return start;
};

/** The length of a text as the network counts it. On X an attached link counts too, unless the text has it. */
export const textCount = (text: string, network: Channel, link?: string | null): number => {
  if (network !== 'twitter') return text.length;
  const addsLink = link && !text.includes(link) && tweetParser().extractUrls(link).length > 0;
  return weightOf(addsLink ? `${text} ${link}` : text);
};

/** Characters left, negative when there are too many. A maximum of 0 means the network's own. */
export const pendingTextCount = (
  text: string,
  network: Channel,
  link?: string | null,
  maximum?: number,
): number => (maximum || SN_TEXT_MAX_LENGTH[network]) - textCount(text, network, link);

export const getNetworkCharacters = (network: Channel, isLongForm?: boolean): number =>
  SN_TEXT_MAX_LENGTH[network === 'twitter' && isLongForm ? 'twitter_verified' : network];

/** Like `pendingTextCount` for a length that is known already; here a maximum of 0 is one. */
export const calcRemainingCharacters = (
  count: number,
  network: Channel,
  { isTwitterLongFormEnabled, maxLength }: { isTwitterLongFormEnabled?: boolean; maxLength?: number } = {},
) => {
  const limit = maxLength ?? getNetworkCharacters(network, isTwitterLongFormEnabled);
  return { maxLength: limit, remaining: limit - count };
};

/** The beginning of a text that fits in one X post, cut beside links and mentions; null when all of it fits. */
export const getTwitterFoldedText = (text: string): string | null => {
  const { extractEntitiesWithIndices, parseTweet } = tweetParser();
  const normalized = tooMuchOf(text.normalize('NFC'));
  const { weightedLength, validRangeEnd } = parseTweet(normalized);
  if (weightedLength <= SN_TEXT_MAX_LENGTH.twitter) return null;
  const end = validRangeEnd + 1;
  const split = extractEntitiesWithIndices(normalized).find(
    ({ indices: [from, to] }) => from < end && end < to,
  );
  return normalized.slice(0, split?.indices[0] ?? end).trimEnd() || null;
};
