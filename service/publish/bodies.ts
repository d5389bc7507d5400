/*
 * Decides whether a composed post has the right form and whether its network would take it.
 * `postBody` checks the envelope but leaves most of a plain post's content open, because the rules
 * depend on the network of the channel. `contentMistake` then builds a strict schema for that
 * network out of `NETWORK_BODIES` and `OPTIONS`. `violationsOf` comes after the form: it measures
 * text and media against the limits and returns sentences instead of throwing.
 */
import { z } from 'zod';
import type { Channel, Media } from '../world/world';

/** How a composed post must look for each network, down to its options. Whatever is not named is refused. */

const attachedPost = z.looseObject({});
/**
 * Takes an object with whatever keys and keeps them, for parts whose inside is not checked here.
 */
const record = z.looseObject({});
const location = record.nullable();
const named = z.looseObject({ id: z.string(), name: z.string() });

const tracking = z.strictObject({
  urlParams: z.array(record),
  shortenDomain: z.string().nullable(),
});

/**
 * `partial` lets each field be left out, while the strict object still refuses unknown ones.
 */
const linkSettings = z
  .strictObject({
    title: z.string(),
    description: z.string(),
    medias: z.array(z.union([z.string(), record])),
  })
  .partial();

/**
 * Content fields that plain posts and thread parts share. `text`, `medias` and `link` must be
 * present, though `link` may be null; the others can be left out.
 */
const base = {
  text: z.string(),
  medias: z.array(z.string()),
  linkTrackingContext: tracking.optional(),
  title: z.string().nullish(),
  videoDescription: z.string().nullish(),
  defaultSubtitleId: z.string().nullish(),
  link: z.string().nullable(),
  linkSettings: linkSettings.optional(),
};

/**
 * Each key is also the name of the field in the content, which is how `NETWORK_BODIES` refers to
 * it. Where the object is partial, `{}` passes; the other three ask for something: `topicType`,
 * `location` (null will do) and `pinTitle`.
 */
const OPTIONS = {
  facebookOptions: z
    .strictObject({
      isReel: z.boolean(),
      isDarkPost: z.boolean(),
      contentCategory: z.string().regex(/^[A-Z_]+$/),
      repost: attachedPost,
      collaborators: z.array(z.unknown()),
      boosting: record,
      location: record,
      sponsor: record,
      targeting: record,
    })
    .partial(),
  instagramOptions: z
    .strictObject({
      disableComments: z.boolean().nullable(),
      collaborators: z.array(z.unknown()),
      mediaTags: z.array(z.unknown()),
      productTags: z.array(z.unknown()),
      linkInBio: z.strictObject({ link: z.string().nullish() }),
      shareToFeed: z.boolean(),
      audioName: z.string().nullable(),
      audio: record.nullable(),
      trialParams: z.strictObject({ graduationStrategy: z.enum(['SS_PERFORMANCE', 'MANUAL']) }).nullable(),
      brandedContentSponsors: z.array(z.unknown()),
      isPaidPartnership: z.boolean(),
      isAiGenerated: z.boolean(),
      mediaType: z.string(),
      location,
      boosting: record,
    })
    .partial(),
  linkedInOptions: z
    .strictObject({
      repost: attachedPost.nullable(),
      disableComments: z.boolean().nullable(),
      poll: record.nullable(),
      targeting: record.nullable(),
    })
    .partial(),
  twitterOptions: z
    .strictObject({
      quotedTweet: attachedPost.nullable(),
      replyTweet: attachedPost.nullable(),
      retweetTweet: attachedPost.nullable(),
      location,
      poll: record.nullable(),
      replySettings: z.enum(['everyone', 'mentionedUsers', 'following']),
      mediaTaggedUsers: z.array(named).nullable(),
    })
    .partial(),
  gmbOptions: z.strictObject({
    topicType: z.enum(['STANDARD', 'EVENT', 'OFFER']),
    cta: z.enum(['BOOK', 'ORDER', 'SHOP', 'LEARN_MORE', 'SIGN_UP', 'CALL']).nullish(),
    event: z
      .strictObject({ title: z.string(), startDate: z.iso.datetime(), endDate: z.iso.datetime() })
      .optional(),
    offer: z
      .strictObject({
        couponCode: z.string().nullable(),
        redeemOnlineUrl: z.string().nullable(),
        termsConditions: z.string().nullable(),
      })
      .partial()
      .optional(),
  }),
  youTubeOptions: z
    .strictObject({
      youTubeTags: z.array(z.string()),
      privacyStatus: z.enum(['public', 'private', 'unlisted']),
      license: z.enum(['creativeCommon', 'youtube']),
      madeForKids: z.boolean(),
      ageRestricted: z.boolean(),
      embeddable: z.boolean(),
      notifySubscribers: z.boolean(),
      playlist: z.array(named),
      category: named.nullable(),
    })
    .partial(),
  tikTokOptions: z
    .strictObject({
      disableComment: z.boolean(),
      // Null where the kind of post has no such option: music for a film, duets for pictures.
      disableDuet: z.boolean().nullable(),
      disableStitch: z.boolean().nullable(),
      autoAddMusic: z.boolean().nullable(),
      title: z.string().nullable(),
      isAiGenerated: z.boolean(),
      isBrandOrganic: z.boolean(),
      isBrandedContent: z.boolean(),
      ttoInviteLink: z.string().nullable(),
      uploadToDraft: z.boolean().nullable(),
      audio: record.nullable(),
      location,
    })
    .partial(),
  threadsOptions: z.strictObject({ location }),
  pinterestOptions: z.strictObject({
    pinTitle: z.string(),
    pinLink: z.string().optional(),
    board: named.nullish(),
  }),
};

type NetworkBody = {
  /**
   * Without it, as for bluesky, the strict content schema refuses every options field.
   */
  options?: keyof typeof OPTIONS;
  canComment: boolean;
  takesLink: boolean;
  /**
   * Counted as `lengthOfPost` does, so for X these are places and not characters. Channels with
   * long posts get 25,000 instead.
   */
  length: number;
  /** Most media of each kind; `needs` some at all. */
  photos: number;
  /**
   * Zero means that a single one is already too many.
   */
  videos: number;
  gifs: number;
  /**
   * Left out, it counts as zero.
   */
  documents?: number;
  needs?: boolean;
};

/**
 * The keys are the values of `channel.network`. A network that is missing here cannot be posted
 * to: `contentMistake` turns it down before it looks at the content.
 */
export const NETWORK_BODIES: Record<string, NetworkBody> = {
  facebook: {
    options: 'facebookOptions',
    canComment: true,
    takesLink: true,
    length: 16_000,
    photos: 10,
    videos: 1,
    gifs: 1,
  },
  instagram: {
    options: 'instagramOptions',
    canComment: true,
    takesLink: false,
    length: 2200,
    photos: 20,
    videos: 20,
    gifs: 0,
    needs: true,
  },
  twitter: {
    options: 'twitterOptions',
    canComment: false,
    takesLink: true,
    length: 280,
    photos: 4,
    videos: 1,
    gifs: 1,
  },
  linkedin: {
    options: 'linkedInOptions',
    canComment: true,
    takesLink: true,
    length: 3000,
    photos: 9,
    videos: 1,
    gifs: 1,
    documents: 1,
  },
  youtube: {
    options: 'youTubeOptions',
    canComment: true,
    takesLink: false,
    length: 5000,
    photos: 0,
    videos: 1,
    gifs: 0,
    needs: true,
  },
  gmb: {
    options: 'gmbOptions',
    canComment: false,
    takesLink: true,
    length: 1500,
    photos: 1,
    videos: 0,
    gifs: 0,
  },
  pinterest: {
    options: 'pinterestOptions',
    canComment: false,
    takesLink: true,
    length: 500,
    photos: 5,
    videos: 1,
    gifs: 0,
    needs: true,
  },
  tiktok: {
    options: 'tikTokOptions',
    canComment: true,
    takesLink: true,
    length: 2200,
    photos: 35,
    videos: 1,
    gifs: 0,
    needs: true,
  },
  threads: {
    options: 'threadsOptions',
    canComment: true,
    takesLink: true,
    length: 500,
    photos: 10,
    videos: 10,
    gifs: 0,
  },
  bluesky: { canComment: false, takesLink: true, length: 300, photos: 4, videos: 1, gifs: 0 },
};

/**
 * By default Zod takes only times in UTC that end in `Z`; an offset such as +09:00 is refused.
 */
const instant = z.iso.datetime();
/**
 * Shared by the common schedule and by the schedule of a single network, so both have the same
 * form.
 */
const times = { scheduled: instant, additionalTimes: z.array(instant).optional() };

/**
 * `type` picks the branch, and each branch is strict: a `scheduled` time beside `NOW` is an error
 * and is not silently dropped.
 */
const scheduler = z.discriminatedUnion('type', [
  z.strictObject({ type: z.literal('NOW') }),
  z.strictObject({ type: z.literal('CATEGORY'), category: z.string().nullish() }),
  z.strictObject({
    type: z.literal('SCHEDULED'),
    ...times,
    scheduledByNetwork: z.boolean().optional(),
    networkSchedules: z.array(z.strictObject({ network: z.string(), ...times })).optional(),
  }),
]);

const suppressNotification = z.boolean().optional();

/**
 * `USERS` needs at least one entry, since with an empty list nobody would be asked and only an
 * administrator could approve.
 */
const approval = z.discriminatedUnion('type', [
  z.strictObject({ type: z.literal('NONE') }),
  z.strictObject({ type: z.literal('USERS'), users: z.array(z.string()).min(1), suppressNotification }),
  z.strictObject({ type: z.literal('WORKFLOW'), workflow: z.string(), suppressNotification }),
]);

export const visibility = z.strictObject({
  visibleToAll: z.boolean(),
  userOrGroupIds: z.array(z.string()).nullish(),
});

/**
 * What both kinds of post have around their content. Who may see it, its tags and the like are
 * optional; channel, schedule, approval and draft flag are not.
 */
const page = {
  channelId: z.string(),
  scheduler,
  approval,
  isDraft: z.boolean(),
  name: z.string().nullish(),
  tags: z.array(z.string()).optional(),
  watchers: z.array(z.string()).optional(),
  visibility: visibility.nullish(),
  customFields: z.record(z.string(), z.unknown()).nullish(),
  icon: z.looseObject({ type: z.string() }).nullish(),
};

/**
 * Only `text` is checked in the content, as the body names a channel but not its network. The
 * loose object keeps the other fields so that `contentMistake` can judge them.
 */
const plainPost = z.strictObject({
  ...page,
  type: z.literal('post'),
  isDeliveryTypeNotification: z.boolean(),
  mobileNotifyUsers: z.array(z.string()).optional(),
  content: z.looseObject({ text: z.string() }),
});

/**
 * Threads exist for one network only, so their parts can be checked in full here. `twitterOptions`
 * must be there even if empty, and `entities` must be an empty object.
 */
const threadPart = z.strictObject({
  content: z.strictObject({ ...base, entities: z.strictObject({}), twitterOptions: OPTIONS.twitterOptions }),
});

const thread = z.strictObject({
  ...page,
  type: z.literal('twitterThreads'),
  twitterThreads: z.strictObject({ posts: z.array(threadPart).min(1) }),
});

export const postBody = z.discriminatedUnion('type', [plainPost, thread]);
export type PostBody = z.infer<typeof postBody>;

/** The first thing in which the content differs from what its network takes, if any. */
export const contentMistake = (content: unknown, channel: Channel) => {
  const rules = NETWORK_BODIES[channel.network];
  if (!rules) return `Nobody can post on ${channel.network}.`;
  // Spreading `false` or `undefined` adds nothing, so a field that the network lacks stays unnamed
  // and the strict object refuses it: `instagramOptions` on a Facebook post fails here. The spread
  // for `link` has to come after `base`, because the later key wins and narrows it to null.
  const shape = z.strictObject({
    ...base,
    textEntities: z.array(z.looseObject({ network: z.literal(channel.network) })),
    ...(rules.canComment && { fComment: z.strictObject({ text: z.string() }).partial().optional() }),
    ...(rules.options && { [rules.options]: OPTIONS[rules.options] }),
    ...(!rules.takesLink && { link: z.null(), linkSettings: z.undefined().optional() }),
  });
  const result = shape.safeParse(content);
  if (!result.success) return z.prettifyError(result.error);
  // The parse has succeeded, so the content is an object. For other networks the options are
  // undefined.
  const { instagramOptions: options } = content as { instagramOptions?: Record<string, unknown> };
  const isPlainInstagram = channel.type === 'ig_business';
  const sponsors = options?.brandedContentSponsors as unknown[] | undefined;
  // Looks for values that are set, so null, an empty list or an empty name pass for an
  // `ig_business` channel too.
  if (
    isPlainInstagram &&
    (options?.isPaidPartnership || sponsors?.length || options?.audio || options?.audioName)
  ) {
    return 'This kind of Instagram channel knows neither partners nor music.';
  }
  return undefined;
};

/**
 * The last two, the variation selector and the joiner, also catch emojis that are built from
 * characters which are no emojis by themselves.
 */
const IS_EMOJI = /\p{Emoji_Presentation}|\ufe0f|\u200d/u;
/**
 * Meant for one code point at a time: those in the ranges take one place, others, such as 茶, take
 * two.
 */
const IS_NARROW = /[\0-\u10ff\u2000-\u200d\u2010-\u201f\u2032-\u2037]/;

/** X gives an address 23 places, an emoji two however it is built, and all but the alphabets two as well. */
const placesOnX = (text: string) => {
  // NFC joins a letter and its accent, which would otherwise take two places. Addresses become 23
  // narrow letters before the text is split, and a full stop behind an address stays outside it
  // and counts by itself.
  const characters = new Intl.Segmenter().segment(
    text.normalize('NFC').replace(/https?:\/\/[!-~]*[\w/]/g, 'x'.repeat(23)),
  );
  // 140 times 茶 makes 280 and just fits, 141 makes 282. An address, a space and 128 family emojis
  // make 23 + 1 + 256 = 280.
  return [...characters].reduce((places, { segment }) => {
    // Tested on the whole segment, as a reader sees it. Counted by code points, a family of three
    // with its two joiners would take 8 places instead of 2.
    if (IS_EMOJI.test(segment)) return places + 2;
    return places + [...segment].reduce((sum, one) => sum + (IS_NARROW.test(one) ? 1 : 2), 0);
  }, 0);
};

/**
 * Elsewhere this is the length of the JavaScript string in UTF-16 units, where a simple emoji such
 * as 👨 already counts as two.
 */
export const lengthOfPost = (text: string, network: string) =>
  network === 'twitter' ? placesOnX(text) : text.length;

/** What a member has to mend before the network takes the post. */
export const violationsOf = (text: string, medias: Media[], channel: Channel) => {
  // Read without a check, so the network must have an entry in `NETWORK_BODIES`.
  const rules = NETWORK_BODIES[channel.network];
  const count = (kind: Media['mediaType']) => medias.filter(({ mediaType }) => mediaType === kind).length;
  const limit = channel.isTwitterLongFormEnabled ? 25_000 : rules.length;
  // Each line gives a sentence or something falsy, which `flatMap` drops. Several can hold at
  // once: an Instagram post with neither text nor media is told both that a picture or film is
  // missing and that it is empty.
  return [
    lengthOfPost(text, channel.network) > limit && `The text is longer than ${limit} characters.`,
    rules.needs && medias.length === 0 && 'A picture or a film is missing.',
    !text && medias.length === 0 && 'The post is empty.',
    count('photo') > rules.photos && `More than ${rules.photos} pictures.`,
    count('video') > rules.videos && `More than ${rules.videos} films.`,
    count('gif') > rules.gifs && `More than ${rules.gifs} GIFs.`,
    count('document') > (rules.documents ?? 0) && 'Documents cannot be posted here.',
  ].flatMap((violation) => (violation ? [`${channel.name}: ${violation}`] : []));
};
