/*
 * Checks rules that the form of the options cannot express, because they compare options with
 * media, link or channel. `optionViolations` picks the options out of the content, counts the
 * media by kind and hands both to the rules of the channel's network. What comes back is a list of
 * sentences with the channel's name in front, empty if nothing is broken.
 */
import type { Content } from '../world/publishRecords';
import type { Channel, Media } from '../world/world';

/** What each network refuses of its own options. A member has to mend it before the post goes out. */

type Options = { [name: string]: unknown };

type Post = {
  options: Options;
  content: Content;
  channel: Channel;
  /** How many media of each kind. */
  photos: number;
  videos: number;
  gifs: number;
};

/**
 * Options are untyped here, so anything but a list counts as 0, and so does the null that `match`
 * gives when it finds nothing.
 */
const count = (list: unknown) => (Array.isArray(list) ? list.length : 0);
const length = (text: unknown) => (typeof text === 'string' ? text.length : 0);

/** The shop is too new for others to pay for its posts. */
export const canHaveSponsor = ({ id }: Channel) => id !== 'ch_facebook_bristol';

const STANDS_ALONE = 'A poll takes neither media nor a link.';
const isCrowded = ({ content, photos, videos, gifs }: Post) => !!content.link || photos + videos + gifs > 0;

/**
 * `CALL` is left out, as that button needs no link.
 */
const LINK_BUTTONS = ['BOOK', 'ORDER', 'SHOP', 'LEARN_MORE', 'SIGN_UP'];

/**
 * Each rule yields its sentence when broken and `false` otherwise, so one post can break several.
 */
const RULES: { [network: string]: (post: Post) => (string | false)[] } = {
  facebook: ({ options, channel, videos }) => [
    options.isReel === true && videos === 0 && 'A reel needs a film.',
    count(options.collaborators) > 10 && 'More than 10 collaborators.',
    !!options.sponsor && !canHaveSponsor(channel) && 'This page cannot name a sponsor.',
  ],
  instagram: ({ options, content, photos, videos }) => [
    count(options.collaborators) > 5 && 'More than 5 collaborators.',
    count(options.brandedContentSponsors) > 2 && 'More than 2 partners.',
    length(options.audioName) > 62 && 'The name of the sound is longer than 62 characters.',
    (!!options.trialParams || !!options.audioName) &&
      !(videos === 1 && photos === 0) &&
      'Only a single film has a sound of its own, or is tried out.',
    count(content.fComment?.text?.match(/#[\p{L}\p{N}_]+/gu)) > 30 &&
      'More than 30 hashtags in the first comment.',
  ],
  twitter: (post) => [
    !!post.options.poll && isCrowded(post) && STANDS_ALONE,
    count(post.options.mediaTaggedUsers) > 4 && 'More than 4 people are tagged.',
    count(post.options.mediaTaggedUsers) > 0 &&
      (post.photos === 0 || post.videos + post.gifs > 0) &&
      'People can be tagged in pictures only.',
  ],
  linkedin: (post) => [!!post.options.poll && isCrowded(post) && STANDS_ALONE],
  // A missing date parses to NaN, and comparing with NaN is false, so the negated test reports
  // missing dates as well as a start equal to or after the end. Events and offers both need title
  // and dates; a plain post needs neither.
  gmb: ({ options, content }) => {
    const { title, startDate, endDate } = (options.event ?? {}) as { [field: string]: string | undefined };
    const isPlain = options.topicType === 'STANDARD';
    const leads = LINK_BUTTONS.includes(options.cta as string);
    return [
      !isPlain && !title && 'The event has no title.',
      !isPlain &&
        !(Date.parse(startDate ?? '') < Date.parse(endDate ?? '')) &&
        'The event ends before it starts.',
      options.topicType !== 'OFFER' && leads && !content.link && 'The button has no link.',
    ];
  },
  // The body may come without a board, so its absence is noticed here.
  pinterest: ({ options }) => [
    !options.board && 'No board is chosen.',
    length(options.pinTitle) > 100 && 'The title is longer than 100 characters.',
  ],
  tiktok: ({ options, videos }) => [
    length(options.title) > 90 && 'The title is longer than 90 characters.',
    length(options.title) > 0 && videos > 0 && 'A film has no title.',
    !!options.ttoInviteLink && !options.isBrandedContent && 'Only branded content joins a campaign.',
  ],
};

export const optionViolations = (content: Content, medias: Media[], channel: Channel): string[] => {
  // Takes the first field whose name ends in `Options`; a network without options gets an empty
  // object.
  const [, options = {}] = Object.entries(content).find(([name]) => name.endsWith('Options')) ?? [];
  const kinds = (kind: Media['mediaType']) => medias.filter(({ mediaType }) => mediaType === kind).length;
  const post = {
    options: options as Options,
    content,
    channel,
    photos: kinds('photo'),
    videos: kinds('video'),
    gifs: kinds('gif'),
  };
  // Networks without an entry, such as threads or bluesky, have nothing to break.
  const broken = RULES[channel.network]?.(post) ?? [];
  return broken.flatMap((rule) => (rule ? [`${channel.name}: ${rule}`] : []));
};
