import { BlueskyConstants } from '@/shared/constants/BlueskyConstants';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import type { SocialNetwork } from '@/shared/constants/EntityConstants';
import { InstagramConstants } from '@/shared/constants/InstagramConstants';
import type { PostTextEntity } from '@/shared/records/publishPost';
import { cutText } from '../cutText';
import { SN_AUTO_LINK_OPTIONS, type SnAutoLinkOptions } from '../socialNetworks';
import { tweetParser } from '../tweetParser';

/** Most comments have none, and need no parser. */
export const extractHashtags = (text: string): string[] =>
  /[#＃]/.test(text) ? tweetParser().extractHashtags(text) : [];
/** A stretch of the text that leads somewhere. */
type Link = { start: number; end: number; label: string; href: string; isOwnAddress?: boolean };

const LINK_LABEL_LENGTH = 35;

/** X shows a link without its scheme, and shortens a long one. */
const shortLabel = (url: string) => {
  const label = url.replace(/https?:\/\//, '');
  return label.length < LINK_LABEL_LENGTH ? label : `${cutText(label, LINK_LABEL_LENGTH)}…`;
};

const withScheme = (url: string) => (CommonConstants.HTTP_URL_PATTERN.test(url) ? url : `http://${url}`);

// The parser tries every letter as the beginning of an address, each time as far as the next blank. So a long text is
// searched in pieces. Each ends where no address goes on: at a blank, or before a letter far from any slash.
const PIECES = /.{1,1000}(?:[!-~]|(?<=\/\S{0,300})\S){0,5000}/gs;

const findUrls =
  (toLabel = (url: string) => url) =>
  (text: string): Link[] =>
    [...text.matchAll(PIECES)].flatMap(({ 0: piece, index }) =>
      tweetParser()
        .extractUrlsWithIndices(piece)
        .map(({ url, indices: [start, end] }) => ({
          start: index + start,
          end: index + end,
          label: toLabel(url),
          href: withScheme(url),
        })),
    );

const findHashtags = (text: string, { hashtagUrlBase = '' }: SnAutoLinkOptions): Link[] =>
  tweetParser()
    .extractHashtagsWithIndices(text)
    .map(({ hashtag, indices: [start, end] }) => ({
      start,
      end,
      label: text.slice(start, end),
      href: hashtagUrlBase + encodeURIComponent(hashtag),
    }));

const findMentions = (
  text: string,
  { usernameUrlBase = '', usernameIncludeSymbol }: SnAutoLinkOptions,
): Link[] =>
  tweetParser()
    .extractMentionsOrListsWithIndices(text)
    .map(({ screenName, listSlug, indices: [at, end] }) => {
      const start = usernameIncludeSymbol ? at : at + 1;
      return { start, end, label: text.slice(start, end), href: usernameUrlBase + screenName + listSlug };
    });

const findCashtags = (text: string, { usernameUrlBase = '' }: SnAutoLinkOptions): Link[] =>
  tweetParser()
    .extractCashtagsWithIndices(text)
    .map(({ cashtag, indices: [start, end] }) => ({
      start,
      end,
      label: text.slice(start, end),
      href: `${usernameUrlBase}search?q=%24${cashtag}`,
    }));

/** Mentions of networks whose names the parser does not know. */
const findNames =
  (mention: RegExp, name: RegExp) =>
  (text: string, { usernameUrlBase = '' }: SnAutoLinkOptions): Link[] =>
    [...text.matchAll(mention)].flatMap(({ 0: match, index }) => {
      const [username] = match.match(name) ?? [];
      if (!username) return [];
      const label = `@${username}`;
      return { start: index, end: index + match.length, label, href: usernameUrlBase + username };
    });

/** Tagged pages and people stand in the text as "@[id]". */
const findTagged =
  (mark: RegExp, addsId: boolean) =>
  (text: string, { usernameUrlBase = '' }: SnAutoLinkOptions, entities: readonly PostTextEntity[]): Link[] =>
    [...text.matchAll(mark)].flatMap(({ 0: match, index }) => {
      const reference = match.slice(2, -1);
      // A reference may hold more than the id. The whole one counts first: "123" also holds "12".
      const entity =
        entities.find(({ id }) => id === reference) ??
        entities.find(({ id }) => id && reference.includes(id));
      if (!entity?.name) return [];
      const link = { start: index, end: index + match.length, label: entity.name };
      if (entity.link && CommonConstants.HTTP_URL_PATTERN.test(entity.link)) {
        return { ...link, href: entity.link, isOwnAddress: true };
      }
      return { ...link, href: addsId ? usernameUrlBase + encodeURIComponent(entity.id) : usernameUrlBase };
    });

type Finder = (text: string, options: SnAutoLinkOptions, entities: readonly PostTextEntity[]) => Link[];

const FINDERS: Readonly<Record<SocialNetwork, readonly Finder[]>> = {
  twitter: [findUrls(shortLabel), findHashtags, findMentions, findCashtags],
  linkedin: [findTagged(/@\[[a-zA-Z0-9:_-]*\]/g, false), findHashtags, findUrls()],
  facebook: [findTagged(/@\[\d*\]/g, true), findHashtags, findUrls()],
  instagram: [
    findHashtags,
    findNames(InstagramConstants.USERNAME_WITH_DELIMITER_REGEX, InstagramConstants.USERNAME_REGEX),
  ],
  youtube: [findHashtags, findMentions, findUrls()],
  pinterest: [findMentions],
  threads: [findUrls()],
  gmb: [findUrls()],
  tiktok: [findUrls()],
  bluesky: [
    findUrls(),
    findNames(BlueskyConstants.USERNAME_WITH_DELIMITER_REGEX, BlueskyConstants.USERNAME_REGEX),
  ],
};

const ESCAPES: Readonly<Record<string, string>> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};

const escapeHtml = (text: string) => text.replace(/[&<>"']/g, (character) => ESCAPES[character] as string);

// Readers of this HTML know the anchors by their exact text: two `rel`, and an address of its own comes first.
const OPENS_OUTSIDE = 'target="_blank" rel="nofollow" rel="noopener noreferrer"';

const toAnchor = ({ label, href, isOwnAddress }: Link) => {
  const address = `href="${escapeHtml(href)}"`;
  const attributes = isOwnAddress ? `${address} ${OPENS_OUTSIDE}` : `${OPENS_OUTSIDE} ${address}`;
  return `<a ${attributes}>${escapeHtml(label)}</a>`;
};

/**
 * A post's text as HTML, with the links that its network shows. Texts come from networks and other members, so
 * nothing in them becomes markup. With a length: the beginning of the text, without links. Without a network the
 * plain text comes back, which is no HTML.
 */
export const getPostTextHtml = <Text extends string | null | undefined>({
  text,
  socialNetwork,
  textEntities,
  textLength,
}: {
  text?: Text;
  socialNetwork?: SocialNetwork | null;
  textEntities?: readonly PostTextEntity[] | null;
  textLength?: number;
}): string | Text => {
  if (!text || !socialNetwork) return text as Text;
  const options = SN_AUTO_LINK_OPTIONS[socialNetwork] ?? { usernameIncludeSymbol: false };
  const entities = (textEntities ?? []).filter((entity) => entity?.network === socialNetwork);
  const links = (FINDERS[socialNetwork] ?? [])
    .flatMap((find) => find(text, options, entities))
    .sort((one, other) => one.start - other.start);

  const parts: (string | Link)[] = [];
  let end = 0;
  for (const link of links) {
    // A name inside of an address belongs to the address.
    if (link.start < end) continue;
    parts.push(text.slice(end, link.start), link);
    end = link.end;
  }
  parts.push(text.slice(end));

  if (textLength) {
    const plain = parts.map((part) => (typeof part === 'string' ? part : part.label)).join('');
    return `${escapeHtml(cutText(plain, textLength))}...`;
  }
  return parts.map((part) => (typeof part === 'string' ? escapeHtml(part) : toAnchor(part))).join('');
};
