/*
 * Turns a stored stories post into the composer's form value and turns a form value back into what
 * has to be sent. Reading puts the frames under stories.global and leaves the text content empty.
 * Writing asks the blocker first, then converts the scheduler of a channel and builds its body, as
 * a list for new posts or as one body for a stored post. The network of a channel, looked up in a
 * map the caller hands in, decides what its frames and reminder may hold. Refusals come back as {
 * ok: false, reason }.
 */
import type { MediaEntity } from '@/shared/records/media';
import type { PublishPost, Visibility } from '@/shared/records/publishPost';
import { definedFields } from '@/shared/utils/presentFields';
import { snapshotOf } from '@/shared/utils/snapshotOf';
import {
  type ComposeV2IndividualPostContext,
  fromIndividualPost,
  getComposeV2IndividualPostBlocker,
  toComposeV2FormatPostCommon,
} from './individualPosts';
import { toComposeV2MobileReminder } from './mobileReminders';
import { type ReferenceTime, type SinglePostScheduler, toComposeV2FormatPostScheduler } from './schedulers';
import {
  type ComposeV2Channel,
  type ComposeV2FormValue,
  type ComposeV2StoryValue,
  type ComposeV2WriteResult,
  createEmptyComposeV2Content,
  getComposeV2StorySequence,
  type ProfileNetworks,
} from './value';

/** For new posts: whether they are drafts. For a stored one: what it keeps. */
export type FormatPostContext = ComposeV2IndividualPostContext & { profileNetworks: ProfileNetworks };

type Network = string | null | undefined;
type Reminder = { isDeliveryTypeNotification?: boolean; mobileNotifyUsers?: string[] };

export type ComposeV2StoryPostBody = ReturnType<typeof toComposeV2FormatPostCommon> &
  Reminder & {
    type: 'stories';
    channelId: string;
    scheduler: SinglePostScheduler;
    stories: { stories: { media: string; text?: string; link?: string }[] };
    /**
     * A new post takes this from the form and sends null when none is set; an update takes it from
     * the stored post's context.
     */
    visibility?: Visibility | null;
  };

/**
 * Own keys alone count, so a profile id such as 'toString' gives undefined and not a function
 * inherited from Object.prototype.
 */
export const networkOf = (profileNetworks: ProfileNetworks, profileId: string): Network =>
  Object.hasOwn(profileNetworks, profileId) ? profileNetworks[profileId] : undefined;

export const isComposeV2StoryNetwork = (network: Network) =>
  network === 'instagram' || network === 'facebook';

/** A frame whose picture is gone is left out. */
export const fromStoryPostItems = (stories: PublishPost['stories'] | null): ComposeV2StoryValue =>
  snapshotOf({ stories: (stories?.stories ?? []).filter(({ media }) => media) });

export const fromStoryPost = (
  post: PublishPost,
  referenceTime: ReferenceTime = new Date(),
): ComposeV2FormValue => {
  const { channels, metadata } = fromIndividualPost(post, referenceTime, 'stories');
  return {
    globalContent: createEmptyComposeV2Content(),
    channels,
    metadata,
    stories: { global: fromStoryPostItems(post.stories), overrides: {} },
  };
};

/** Why a value cannot become stories; null when it can. */
export const getComposeV2StoryPostBlocker = (
  value: ComposeV2FormValue,
  profileNetworks: ProfileNetworks,
  referenceTime: ReferenceTime = new Date(),
): string | null => {
  // Channels are checked in order and the first failure ends the loop, so of two bad channels the
  // earlier one gives the reason. An empty list gives null; toStoryPostUpdate therefore tests for
  // the channel itself.
  for (const { profileId, scheduler } of value.channels) {
    if (!isComposeV2StoryNetwork(networkOf(profileNetworks, profileId))) return 'story-unsupported-profile';
    // Asks for the frames by profile id, as toStoryBody does, so what is counted here is what
    // would be sent.
    if (getComposeV2StorySequence(value, profileId).stories.length === 0) return 'story-requires-item';
    const result = toComposeV2FormatPostScheduler(scheduler, referenceTime, true);
    if (!result.ok) return result.reason;
  }
  return null;
};

/** Facebook takes no text, no link and no reminder. */
const toFrames = ({ stories }: ComposeV2StoryValue, network: Network) =>
  stories.map(({ link, media, text }) => ({
    media: (media as MediaEntity).id,
    ...(network !== 'facebook' && definedFields({ text, link })),
  }));

const toStoryReminder = (
  { mobileReminder }: ComposeV2Channel,
  network: Network,
  fallback: Reminder,
): Reminder => {
  // Stands before the other two sources, so neither the channel's reminder nor the fallback
  // reaches a Facebook post.
  if (network === 'facebook') return toComposeV2MobileReminder({});
  return mobileReminder ? toComposeV2MobileReminder(mobileReminder) : fallback;
};

/**
 * The part that new posts and updates share. The scheduler arrives converted, because the two
 * callers convert it with a different last argument.
 */
const toStoryBody = (
  value: ComposeV2FormValue,
  channel: ComposeV2Channel,
  network: Network,
  scheduler: SinglePostScheduler,
) => ({
  type: 'stories' as const,
  channelId: channel.profileId,
  scheduler,
  stories: { stories: toFrames(getComposeV2StorySequence(value, channel.profileId), network) },
});

/** One new post for each channel. */
export const toStoryPostsInbound = (
  value: ComposeV2FormValue,
  { draft, profileNetworks }: Pick<FormatPostContext, 'draft' | 'profileNetworks'>,
  referenceTime: ReferenceTime = new Date(),
): ComposeV2WriteResult<{ body: ComposeV2StoryPostBody[] }> => {
  // Checks all channels before a body is built: with one Instagram and one LinkedIn channel the
  // whole batch is refused, not just the second post.
  const reason = getComposeV2StoryPostBlocker(value, profileNetworks, referenceTime);
  if (reason) return { ok: false, reason };
  const { approval, visibility } = value.metadata;
  const common = toComposeV2FormatPostCommon(value.metadata, draft, approval ?? { type: 'NONE' });
  const body = value.channels.flatMap((channel) => {
    const result = toComposeV2FormatPostScheduler(channel.scheduler, referenceTime, true);
    // The blocker has already made this conversion with the same arguments, so the test mainly
    // narrows the type for the lines below.
    if (!result.ok) return [];
    const network = networkOf(profileNetworks, channel.profileId);
    return {
      ...common,
      ...toStoryBody(value, channel, network, result.scheduler),
      visibility: visibility ?? null,
      ...toStoryReminder(channel, network, toComposeV2MobileReminder({})),
    };
  });
  return { ok: true, body: body.map((post) => snapshotOf(post)) };
};

/** What writes a stored stories post back. */
export const toStoryPostUpdate = (
  value: ComposeV2FormValue,
  context: FormatPostContext,
  referenceTime: ReferenceTime = new Date(),
): ComposeV2WriteResult<{ body: ComposeV2StoryPostBody }> => {
  const { approval, draft, isDeliveryTypeNotification, mobileNotifyUsers, profileNetworks, visibility } =
    context;
  // The rules for a single post go first, so a value with two channels is reported as that and not
  // with a stories reason.
  const blocker =
    getComposeV2IndividualPostBlocker(value, referenceTime) ??
    getComposeV2StoryPostBlocker(value, profileNetworks, referenceTime);
  const [channel] = value.channels;
  if (blocker || !channel) return { ok: false, reason: blocker ?? 'individual-requires-one-profile' };
  // The last argument is false here but true in the blocker, so this conversion can still refuse
  // and its result is handed on as it is.
  const result = toComposeV2FormatPostScheduler(channel.scheduler, referenceTime, false);
  if (!result.ok) return result;
  const network = networkOf(profileNetworks, channel.profileId);
  // What the stored post had counts when the channel has no reminder of its own and is not on
  // Facebook.
  const fallback = definedFields({ isDeliveryTypeNotification, mobileNotifyUsers });
  // An approval in the form wins over the stored one.
  const body = snapshotOf({
    ...toComposeV2FormatPostCommon(value.metadata, draft, value.metadata.approval ?? approval),
    ...toStoryBody(value, channel, network, result.scheduler),
    ...definedFields({ visibility }),
    ...toStoryReminder(channel, network, fallback),
  });
  return { ok: true, body };
};
