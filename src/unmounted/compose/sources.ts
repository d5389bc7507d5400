/*
 * Turns whatever the composer was opened from (a post to copy, a feed item, assets, an inbox
 * message, a post to attach, a calendar event or a list of channels) into one starting state.
 * fromComposeV2SourceInitializer picks the converter by mode, and toSourceInitialization fills in
 * what a source does not have. Copies take the longest way: duplicatePostAs builds the common
 * state, and the story and thread copiers then replace the parts that their format keeps
 * elsewhere. No state is kept between calls; time enters as a reference time, taken from the clock
 * when a copy is given none.
 */
import type { TweetType } from '@/shared/constants/TwitterConstants';
import type { Asset } from '@/shared/records/asset';
import type { AttachedPost } from '@/shared/records/attachedPost';
import type { Attachment } from '@/shared/records/attachment';
import type { CalendarEvent } from '@/shared/records/calendarEvent';
import type { MediaEntity } from '@/shared/records/media';
import type { LinkSettings, PublishPost } from '@/shared/records/publishPost';
import { definedFields } from '@/shared/utils/presentFields';
import { snapshotOf } from '@/shared/utils/snapshotOf';
import { applyComposeV2AttachedPostTransition } from './attachedPosts';
import {
  fromIndividualPostContent,
  fromIndividualPostMetadata,
  fromIndividualPostScheduler,
} from './individualPosts';
import { toComposeV2MobileReminder } from './mobileReminders';
import { toComposeV2PlainTextName } from './postName';
import { getComposeV2DefaultScheduler, type ReferenceTime } from './schedulers';
import { fromStoryPostItems } from './stories';
import { fromThreadPostItems, getThreadPostMedias } from './threads';
import {
  type ComposeV2Channel,
  type ComposeV2Content,
  type ComposeV2Format,
  type ComposeV2FormValue,
  type ComposeV2Metadata,
  type ComposeV2Scheduler,
  createEmptyComposeV2Content,
  createUnscheduled,
  inheritingIds,
  withComposeV2Changes,
} from './value';

export interface ComposeV2SourceInitializerOptions {
  referenceTime?: ReferenceTime;
  /**
   * Matters only for an inbox message, which becomes a story when this is 'stories'. A copied post
   * takes its format from post.type instead.
   */
  format?: ComposeV2Format;
  /** A copy keeps the category by which the post was planned. */
  categoryEnabled?: boolean;
}

/** What the composer starts from. */
export interface ComposeV2SourceInitialization {
  value: ComposeV2FormValue;
  /** The records behind the value's media ids. */
  medias: MediaEntity[];
  /** Files that came along and are not uploaded yet. */
  attachments: Attachment[];
  /** The old time has passed, and a new one must be chosen. */
  requiresScheduling: boolean;
  draft: boolean;
}

/**
 * Only a post on X carries a tweet type, so it can be read only after the network was narrowed to
 * 'twitter'.
 */
export type ComposeV2AttachedPostSource =
  | { network: 'twitter'; channelId: string; tweetType: TweetType; post: AttachedPost }
  | { network: 'facebook' | 'linkedin'; channelId: string; post: AttachedPost };

interface InboxMessage {
  text?: string;
  attachments?: Attachment[];
  /** The channel to post from. */
  channelId?: string | null;
  /** Names the author of the pictures. */
  photoCredit?: string | null;
}

type FeedItem = { title?: string; author?: string; description?: string; link?: string | null };

/**
 * All optional, so that a converter names just what its source has.
 */
interface Parts extends Partial<Omit<ComposeV2SourceInitialization, 'value'>> {
  channels?: ComposeV2Channel[];
  metadata?: ComposeV2Metadata;
}

/**
 * The defaults replace undefined and not null, so a converter may hand on an optional field such
 * as attachments as it is. Only copies set draft and requiresScheduling; every other source starts
 * with both false.
 */
const toSourceInitialization = (
  globalContent: ComposeV2Content,
  {
    attachments = [],
    channels = [],
    draft = false,
    medias = [],
    metadata = {},
    requiresScheduling = false,
  }: Parts = {},
): ComposeV2SourceInitialization =>
  snapshotOf({
    value: { globalContent, channels, metadata },
    medias,
    attachments,
    requiresScheduling,
    draft,
  });

/**
 * Null content marks a channel that follows globalContent. A content object in its place, even an
 * empty one, would give the channel a version of its own.
 */
const createInheritingChannel = (profileId: string): ComposeV2Channel => ({
  profileId,
  content: null,
  scheduler: createUnscheduled(),
});

/**
 * Repeated ids are dropped as well as missing and empty ones, and the first appearance decides the
 * order: ['a', null, 'b', 'a'] gives channels for a and b.
 */
const toInheritingChannels = (profileIds: readonly (string | null | undefined)[]): ComposeV2Channel[] =>
  [...new Set(profileIds)].flatMap((profileId) => (profileId ? createInheritingChannel(profileId) : []));

/** Without what the member wrote, so that it goes out again. */
const toDuplicatedLinkBaseline = (linkSettings: LinkSettings): LinkSettings => ({
  ...linkSettings,
  title: null,
  description: null,
  medias: [],
});

/**
 * Gives a new baseline to the items whose settings have the source 'custom' and leaves the others
 * alone. Without such an item the same object is returned.
 */
const withDuplicatedLinkOverrides = (content: ComposeV2Content): ComposeV2Content => {
  const { linkSettingsExtras } = content;
  if (!linkSettingsExtras?.some(({ linkSettings }) => linkSettings?.source === 'custom')) return content;
  return {
    ...content,
    linkSettingsExtras: linkSettingsExtras.map((item) =>
      item.linkSettings?.source === 'custom'
        ? { ...item, baseline: toDuplicatedLinkBaseline(item.linkSettings) }
        : item,
    ),
  };
};

/**
 * Covers a link edit that sits on the content itself and not on an item of a channel. Each profile
 * without an item gets one with these settings; an existing item stays as it is, so a channel's
 * own settings win. With an item for a and the profiles a, b and c, only b and c are added.
 */
const withDuplicatedGroupLinkOverrides = (
  content: ComposeV2Content,
  profileIds: readonly string[],
): ComposeV2Content => {
  const { link, linkSettings } = content;
  const linkSettingsExtras = content.linkSettingsExtras ?? [];
  const known = new Set(linkSettingsExtras.map(({ socialProfileId }) => socialProfileId));
  const missing = profileIds.filter((id) => !known.has(id));
  // All three conditions must hold before items are added: there is a link, its settings are the
  // member's own, and at least one profile still lacks an item.
  if (!link || linkSettings?.source !== 'custom' || missing.length === 0) return content;
  const items = missing.map((socialProfileId) => ({
    socialProfileId,
    linkSettings,
    baseline: toDuplicatedLinkBaseline(linkSettings),
  }));
  return { ...content, linkSettingsExtras: [...linkSettingsExtras, ...items] };
};

/** A copy shows the link as the member had edited it, also when the preview is the group's. */
export const withComposeV2DuplicatedLinkOverrides = (value: ComposeV2FormValue): ComposeV2FormValue => {
  // The group's edit is spread first, and the second step then also finds the items just added.
  // Their baseline is built again with the same result, so the overlap does no harm.
  const renew = (content: ComposeV2Content, profileIds: readonly string[]) =>
    withDuplicatedLinkOverrides(withDuplicatedGroupLinkOverrides(content, profileIds));
  // Only profiles that follow the shared content get items there. A channel with its own content
  // gets its item in that content, a few lines below.
  const globalContent = renew(value.globalContent, inheritingIds(value));
  const channels = value.channels.map((channel) => {
    // Null stays null, so a channel that follows the shared content does not end up with content
    // of its own.
    const content = channel.content && renew(channel.content, [channel.profileId]);
    return { ...channel, content };
  });
  return withComposeV2Changes(value, { globalContent, channels });
};

/**
 * Only a scheduled post, or one by category where categoryEnabled is true, keeps its plan. Any
 * other type, such as NOW, and a missing scheduler give the default for a copy, while a category
 * that is not enabled leaves the copy unscheduled.
 */
const toDuplicatedScheduler = (
  { scheduler }: PublishPost,
  format: ComposeV2Format,
  referenceTime: ReferenceTime,
  { categoryEnabled }: ComposeV2SourceInitializerOptions,
): ComposeV2Scheduler => {
  if (scheduler?.type === 'SCHEDULED') return fromIndividualPostScheduler(scheduler, referenceTime, format);
  if (scheduler?.type !== 'CATEGORY') return getComposeV2DefaultScheduler(format, 'duplicate', referenceTime);
  return categoryEnabled
    ? fromIndividualPostScheduler(scheduler, referenceTime, format)
    : createUnscheduled();
};

type Duplicate = (
  post: PublishPost,
  referenceTime?: ReferenceTime,
  options?: ComposeV2SourceInitializerOptions,
) => ComposeV2SourceInitialization;

/**
 * Fixes the format and returns the copier for it. Within this function the format affects only the
 * scheduler; frames of a story and parts of a thread are put in by the callers.
 */
const duplicatePostAs =
  (format: ComposeV2Format): Duplicate =>
  (post, referenceTime = new Date(), options = {}) => {
    const profileId = post.channel?.id ?? '';
    const scheduler = toDuplicatedScheduler(post, format, referenceTime, options);
    // Attachments are passed on further down only when this list is empty, so a copy starts with
    // media records or with files, not with both.
    const medias = post.content?.medias ?? [];
    const name = toComposeV2PlainTextName(post.name);
    // The post's content becomes globalContent, hence null here. The mobileReminder key exists
    // only when the flag is exactly true; null or undefined adds no key.
    const channel: ComposeV2Channel = {
      profileId,
      content: null,
      scheduler,
      ...(post.isDeliveryTypeNotification === true && { mobileReminder: toComposeV2MobileReminder(post) }),
    };
    // A scheduler of type NONE, whichever branch gave it, is what asks for a new time. Name and
    // icon are spread in only when there is one, so that a missing one does not cover what
    // fromIndividualPostMetadata returned.
    return toSourceInitialization(
      withDuplicatedLinkOverrides(fromIndividualPostContent(post.content ?? {}, profileId)),
      {
        channels: [channel],
        metadata: {
          ...fromIndividualPostMetadata(post),
          ...(name !== null && { name }),
          ...(post.icon && { icon: post.icon }),
        },
        medias,
        attachments: medias.length > 0 ? [] : (post.content?.attachments ?? []),
        requiresScheduling: scheduler.type === 'NONE',
        draft: post.isDraft,
      },
    );
  };

export const fromDuplicatePost = duplicatePostAs('post');

/**
 * Used by the story and thread copies; duplicatePostAs adds no visibility itself.
 */
const withVisibility = (metadata: ComposeV2Metadata, { visibility }: PublishPost): ComposeV2Metadata =>
  snapshotOf({ ...metadata, ...definedFields({ visibility }) });

/**
 * Takes channel, scheduler and metadata from the plain copy but empties globalContent, because a
 * story's content lives in its frames. The media records come from the frames too, in their order.
 * A stored post has one channel, so its frames can be the shared ones and overrides starts empty.
 */
export const fromDuplicateStoryPost: Duplicate = (post, referenceTime, options) => {
  const copy = duplicatePostAs('stories')(post, referenceTime, options);
  const global = fromStoryPostItems(post.stories);
  return {
    ...copy,
    value: {
      ...copy.value,
      globalContent: createEmptyComposeV2Content(),
      metadata: withVisibility(copy.value.metadata, post),
      stories: { global, overrides: {} },
    },
    medias: snapshotOf(global.stories.map(({ media }) => media as MediaEntity)),
    attachments: [],
  };
};

/**
 * Works like the story copy, with the parts in twitterThread. The mobile reminder that the plain
 * copy may have set is removed from the channel.
 */
export const fromDuplicateThreadPost: Duplicate = (post, referenceTime, options) => {
  const copy = duplicatePostAs('twitterThreads')(post, referenceTime, options);
  return {
    ...copy,
    value: {
      ...copy.value,
      globalContent: createEmptyComposeV2Content(),
      channels: copy.value.channels.map(({ mobileReminder: _none, ...channel }) => channel),
      metadata: withVisibility(copy.value.metadata, post),
      twitterThread: fromThreadPostItems(post.twitterThreads),
    },
    medias: getThreadPostMedias(post.twitterThreads),
    attachments: [],
  };
};

/**
 * A type without an entry falls back to fromDuplicatePost. An entry is needed when a format keeps
 * its content outside globalContent.
 */
const DUPLICATES: Partial<Record<string, Duplicate>> = {
  stories: fromDuplicateStoryPost,
  twitterThreads: fromDuplicateThreadPost,
};

export const fromComposeV2DuplicatePost: Duplicate = (post, referenceTime, options) =>
  (DUPLICATES[post.type] ?? fromDuplicatePost)(post, referenceTime, options);

const joinTexts = (texts: readonly (string | null | undefined)[], separator: string) =>
  texts.filter((text) => text).join(separator);

/**
 * Missing pieces leave no separator behind: title 'Tea', no author and description 'New' give
 * 'Tea', a blank line and 'New'.
 */
export const fromFeedItem = ({ author, description, link, title }: FeedItem) =>
  toSourceInitialization({
    text: joinTexts([joinTexts([title, author], ' - '), description], '\n\n'),
    mediaIds: [],
    link,
  });

export const fromAsset = (assets: readonly Asset[]): ComposeV2SourceInitialization => {
  const medias = assets.flatMap(({ media }) => media ?? []);
  // Set only for an asset that came alone; titles and the fallback text are taken from it, and
  // several assets give neither.
  const only = assets.length === 1 ? assets[0] : undefined;
  // Texts of status assets go first. One photo with the text 'Hi' still gives 'Hi' through the
  // fallback, but two such photos give an empty text.
  const statuses = assets.filter(({ type }) => type === 'status').map(({ text }) => text);
  // The text of a lone video fills both text and videoDescription. Tags are merged without
  // repeats: ['a', 'b'] and ['b'] become ['a', 'b'].
  return toSourceInitialization(
    {
      text: joinTexts(statuses, '\n\n') || only?.text || '',
      mediaIds: medias.map(({ id }) => id),
      ...(only?.media?.isVideo && { title: only.title, videoDescription: only.text }),
      ...(only?.media?.isDocument && { title: only.title }),
    },
    { metadata: { tags: [...new Set(assets.flatMap(({ tags }) => tags ?? []).filter(Boolean))] }, medias },
  );
};

export const fromInboxMessage = ({ attachments, channelId, text }: InboxMessage) =>
  toSourceInitialization(
    { text: text ?? '', mediaIds: [] },
    { channels: toInheritingChannels([channelId]), attachments },
  );

/**
 * The message's text is not carried over. The photo credit becomes the post's name, and the key is
 * left out when there is none.
 */
export const fromStoryInboxMessage = ({ attachments, channelId, photoCredit }: InboxMessage) => {
  const name = toComposeV2PlainTextName(photoCredit);
  return toSourceInitialization(createEmptyComposeV2Content(), {
    channels: toInheritingChannels([channelId]),
    metadata: name === null ? {} : { name },
    attachments,
  });
};

/** null when the post cannot be attached there. */
export const toComposeV2AttachedPostSource = (
  { channelId, network, post }: { channelId?: string | null; network?: string | null; post: AttachedPost },
  tweetType?: TweetType | null,
): ComposeV2AttachedPostSource | null => {
  if (!channelId) return null;
  // X needs the tweet type because withAttachedPost passes it on as the type of the transition.
  if (network === 'twitter') return tweetType ? { network, channelId, tweetType, post } : null;
  return network === 'facebook' || network === 'linkedin' ? { network, channelId, post } : null;
};

const withAttachedPost = (
  content: ComposeV2Content,
  source: ComposeV2AttachedPostSource,
): ComposeV2Content => {
  const { network, post } = source;
  switch (network) {
    case 'twitter':
      return applyComposeV2AttachedPostTransition(content, { type: source.tweetType, tweet: post });
    case 'facebook':
      return { ...content, facebookOptions: { ...content.facebookOptions, repost: post } };
    default:
      // The null comes first in the spread, so targeting that is already in linkedInOptions is
      // kept.
      return {
        ...content,
        linkedInOptions: { targeting: null, ...content.linkedInOptions, repost: post },
      };
  }
};

export const fromAttachedPost = (source: ComposeV2AttachedPostSource) =>
  toSourceInitialization(withAttachedPost(createEmptyComposeV2Content(), source), {
    channels: toInheritingChannels([source.channelId]),
  });

/**
 * The name goes to the metadata and the description to the text. Without a name the key is absent,
 * while tags is always set.
 */
export const fromCalendarEvent = ({ description, name, tags, ...event }: CalendarEvent) => {
  const title = toComposeV2PlainTextName(name);
  const medias = event.medias ?? [];
  return toSourceInitialization(
    { text: description ?? '', mediaIds: medias.map(({ id }) => id) },
    { metadata: { ...(title !== null && { name: title }), tags: tags ?? [] }, medias },
  );
};

/**
 * Reads board as the list of profile ids and takes nothing else from the entry.
 */
export const fromTimeEntry = ({ board }: { board?: readonly string[] | null }) =>
  toSourceInitialization(createEmptyComposeV2Content(), { channels: toInheritingChannels(board ?? []) });

export const fromBoardEntry = ({ datasources }: { datasources?: readonly string[] | null }) =>
  toSourceInitialization(createEmptyComposeV2Content(), {
    channels: toInheritingChannels(datasources ?? []),
  });

/** What opened the composer, once it was fetched. */
export type ComposeV2SourceInitializer =
  | { mode: 'duplicatePost'; value: PublishPost }
  | { mode: 'feedId'; value: FeedItem }
  | { mode: 'assetId'; value: readonly Asset[] }
  | { mode: 'messageId'; value: InboxMessage }
  | { mode: 'repostMessage' | 'repostPost' | 'tweetLink'; value: ComposeV2AttachedPostSource }
  | { mode: 'calendarEventId'; value: CalendarEvent }
  | { mode: 'time'; value: { board?: readonly string[] | null } }
  | { mode: 'board'; value: { datasources?: readonly string[] | null } };

/** Nothing for any other mode. */
export const fromComposeV2SourceInitializer = (
  source: ComposeV2SourceInitializer,
  options: ComposeV2SourceInitializerOptions = {},
): ComposeV2SourceInitialization | undefined => {
  switch (source.mode) {
    case 'duplicatePost':
      // The options go along whole for the sake of categoryEnabled. An undefined referenceTime
      // makes duplicatePostAs use the current time.
      return fromComposeV2DuplicatePost(source.value, options.referenceTime, options);
    case 'feedId':
      return fromFeedItem(source.value);
    case 'assetId':
      return fromAsset(source.value);
    case 'messageId':
      return options.format === 'stories'
        ? fromStoryInboxMessage(source.value)
        : fromInboxMessage(source.value);
    case 'repostMessage':
    case 'repostPost':
    case 'tweetLink':
      return fromAttachedPost(source.value);
    case 'calendarEventId':
      return fromCalendarEvent(source.value);
    case 'time':
      return fromTimeEntry(source.value);
    case 'board':
      return fromBoardEntry(source.value);
    default:
      return undefined;
  }
};
