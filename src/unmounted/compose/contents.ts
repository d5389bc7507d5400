import { getTweetId } from '@/shared/compose/networks/twitter';
import { TwitterConstants } from '@/shared/constants/TwitterConstants';
import type { PinterestExtras } from '@/shared/records/composeValue';
import type { MediaEntity } from '@/shared/records/media';
import type { PinterestOptions } from '@/shared/records/networkOptions';
import { isDeepEqual } from '@/shared/utils/isDeepEqual';
import { isPlainRecord } from '@/shared/utils/isPlainRecord';
import { definedFields } from '@/shared/utils/presentFields';
import { snapshotOf } from '@/shared/utils/snapshotOf';
import {
  type ComposeV2Channel,
  type ComposeV2Content,
  type ComposeV2FormValue,
  findChannel,
  type ProfileNetworks,
  withComposeV2Changes,
} from './value';

type ProfileId = string | null | undefined;
type Network = string | null | undefined;

/** The options of one channel's pin; none without a board of its own. */
export const getComposeV2GlobalPinterestOptions = (
  extras: PinterestExtras | null | undefined,
  profileId: string,
): PinterestOptions | undefined => {
  const board = extras?.profileBoards?.find(({ socialProfileId }) => socialProfileId === profileId)?.board;
  if (!extras || !board) return undefined;
  const { pinLink, pinTitle } = extras;
  return { board: snapshotOf(board), ...(pinLink != null && { pinLink }), pinTitle: pinTitle ?? '' };
};

/** The content for all as one channel sees it. */
export const resolveComposeV2InheritedContent = (
  globalContent: ComposeV2Content,
  profileId: string,
): ComposeV2Content => {
  const { pinterestExtras, ...content } = globalContent;
  if (!pinterestExtras) return globalContent;
  const pinterestOptions = getComposeV2GlobalPinterestOptions(pinterestExtras, profileId);
  return snapshotOf(pinterestOptions ? { ...content, pinterestOptions } : content);
};

const pointsToAttachedTweet = ({ link, twitterOptions }: ComposeV2Content) => {
  const tweetId = typeof link === 'string' ? getTweetId(link) : null;
  if (!tweetId) return false;
  return TwitterConstants.TWEET_TYPES.some((type) => {
    const tweet = twitterOptions?.[type];
    return !!tweet && (String(tweet.id) === tweetId || getTweetId(tweet.permalink) === tweetId);
  });
};

/**
 * On X a post does not repeat the address of the post that it quotes, answers or repeats; the other networks need it.
 * The very same content when there is nothing to leave out.
 */
export const resolveComposeV2TwitterInheritedContent = (content: ComposeV2Content): ComposeV2Content => {
  if (!pointsToAttachedTweet(content)) return content;
  const { linkSettings: _ofTheLink, ...others } = content;
  const text = content.twitterOptions?.retweetTweet ? '' : removeFirst(content.text, content.link as string);
  return snapshotOf({ ...others, text, link: null, linkSettingsExtras: [] });
};

/** Literally, with all that stands around it. */
export const removeFirst = (text: string, part: string) => {
  const start = text.indexOf(part);
  return start < 0 ? text : text.slice(0, start) + text.slice(start + part.length);
};

export const getComposeV2EffectiveContent = (
  value: ComposeV2FormValue,
  profileId: string,
  network?: Network,
): ComposeV2Content => {
  const own = findChannel(value, profileId)?.content;
  if (own) return own;
  const inherited = resolveComposeV2InheritedContent(value.globalContent, profileId);
  return network === 'twitter' ? resolveComposeV2TwitterInheritedContent(inherited) : inherited;
};

/** What the editor shows: a channel's content, or without one the content for all. */
export const activeComposeV2Content = (
  value: ComposeV2FormValue,
  profileId?: ProfileId,
  network?: Network,
) => (profileId ? getComposeV2EffectiveContent(value, profileId, network) : value.globalContent);

export const writeComposeV2GlobalContent = (
  value: ComposeV2FormValue,
  update: (globalContent: ComposeV2Content) => ComposeV2Content,
): ComposeV2FormValue => withComposeV2Changes(value, { globalContent: update(value.globalContent) });

/** With null a channel takes the content for all again; that one itself never goes away. */
export const writeComposeV2ActiveContent = (
  value: ComposeV2FormValue,
  profileId: ProfileId,
  content: ComposeV2Content | null,
): ComposeV2FormValue => {
  if (!profileId) return content ? writeComposeV2GlobalContent(value, () => content) : value;
  const channel = findChannel(value, profileId);
  const channels = value.channels.map((other) => (other === channel ? { ...other, content } : other));
  return withComposeV2Changes(value, { channels });
};

const withoutMissing = (value: unknown): unknown => {
  if (Array.isArray(value)) return value.map(withoutMissing);
  if (!isPlainRecord(value)) return value;
  const fields = Object.entries(definedFields(value));
  return Object.fromEntries(fields.map(([key, field]) => [key, withoutMissing(field)]));
};

const toCompared = (content: ComposeV2Content) => {
  const { youTubeOptions } = content;
  // Only the id of a category is sent; its name depends on the member's language.
  return withoutMissing(
    youTubeOptions?.category
      ? {
          ...content,
          youTubeOptions: { ...youTubeOptions, category: { ...youTubeOptions.category, name: '' } },
        }
      : content,
  );
};

/** A field that holds null is another one than a field that is missing. */
export const isComposeV2ContentEquivalent = (one: ComposeV2Content, other: ComposeV2Content) =>
  isDeepEqual(toCompared(one), toCompared(other));

/**
 * For an editor that writes back what it was given: a channel that took the content for all goes on taking it, unless
 * something has changed. `alternatives` are further contents that count as unchanged.
 */
export const writeComposeV2ProviderContent = (
  value: ComposeV2FormValue,
  profileId: ProfileId,
  content: ComposeV2Content | null,
  alternatives: readonly ComposeV2Content[] = [],
): ComposeV2FormValue => {
  const channel = profileId ? findChannel(value, profileId) : undefined;
  const isUnchanged =
    channel?.content === null &&
    content !== null &&
    [value.globalContent, ...alternatives].some((known) => isComposeV2ContentEquivalent(content, known));
  return isUnchanged ? value : writeComposeV2ActiveContent(value, profileId, content);
};

export const getComposeV2ContentMedia = (
  { mediaIds }: Pick<ComposeV2Content, 'mediaIds'>,
  mediaById: Readonly<Record<string, MediaEntity>>,
): MediaEntity[] => mediaIds.flatMap((id) => (Object.hasOwn(mediaById, id) ? (mediaById[id] ?? []) : []));

/** What has to be sent for a channel; null when it takes the content for all just as that is sent. */
export const getComposeV2ChannelWriteContent = (
  { globalContent }: ComposeV2FormValue,
  { content, profileId }: ComposeV2Channel,
  network?: Network,
): ComposeV2Content | null => {
  if (content) return content;
  if (network === 'twitter') {
    const stripped = resolveComposeV2TwitterInheritedContent(globalContent);
    if (stripped !== globalContent) {
      const { pinterestExtras: _ofPins, ...others } = stripped;
      return others;
    }
  }
  return getComposeV2GlobalPinterestOptions(globalContent.pinterestExtras, profileId)
    ? resolveComposeV2InheritedContent(globalContent, profileId)
    : null;
};

const withoutPreviews = (content: ComposeV2Content): ComposeV2Content => {
  const { linkSettings: _stored, linkSettingsExtras: _edited, pinterestExtras: _ofPins, ...others } = content;
  return others;
};

/** X channels that lack only the address of the attached post take the content for all again. */
export const foldComposeV2TwitterChannels = (
  value: ComposeV2FormValue,
  networks: ProfileNetworks,
): ComposeV2FormValue => {
  const stripped = resolveComposeV2TwitterInheritedContent(value.globalContent);
  if (stripped === value.globalContent) return value;
  const reference = withoutPreviews(stripped);
  const isFolded = ({ content, profileId }: ComposeV2Channel) =>
    !!content &&
    Object.hasOwn(networks, profileId) &&
    networks[profileId] === 'twitter' &&
    isComposeV2ContentEquivalent(withoutPreviews(content), reference);
  return foldChannels(value, isFolded);
};

const foldChannels = (value: ComposeV2FormValue, isFolded: (channel: ComposeV2Channel) => boolean) =>
  value.channels.some(isFolded)
    ? snapshotOf({
        ...value,
        channels: value.channels.map((channel) =>
          isFolded(channel) ? { ...channel, content: null } : channel,
        ),
      })
    : value;

type Pin = Pick<PinterestOptions, 'pinTitle' | 'pinLink'>;

const sharesPin = (one: Pin, other: Pin) =>
  (one.pinTitle || null) === (other.pinTitle || null) && (one.pinLink ?? null) === (other.pinLink ?? null);

/** Pinterest channels that differ only in their boards take the content for all again, which then holds the boards. */
export const foldComposeV2PinterestChannels = (value: ComposeV2FormValue): ComposeV2FormValue => {
  const { pinterestExtras: extras, pinterestOptions: _ofOne, ...base } = value.globalContent;
  const candidates = value.channels.flatMap(({ content, profileId }) => {
    const { pinterestOptions: pin, ...others } = content ?? { text: '', mediaIds: [] };
    return pin && isComposeV2ContentEquivalent(others, base) ? [{ profileId, pin }] : [];
  });
  const [first, second] = candidates;
  if (!first || !second) return value;
  const pins = [...candidates.map(({ pin }) => pin), ...(extras ? [extras] : [])];
  if (!pins.every((pin) => sharesPin(pin, first.pin))) return value;

  const profileBoards = [
    ...(extras?.profileBoards ?? []),
    ...candidates.map(({ pin, profileId }) => ({ socialProfileId: profileId, board: pin.board ?? null })),
  ];
  const pinterestExtras = {
    pinTitle: first.pin.pinTitle || null,
    pinLink: first.pin.pinLink ?? null,
    profileBoards,
  };
  const folded = new Set(candidates.map(({ profileId }) => profileId));
  return foldChannels(
    { ...value, globalContent: { ...value.globalContent, pinterestExtras } },
    ({ profileId }) => folded.has(profileId),
  );
};
