/*
 * Turns a stored Twitter thread into the composer's form value and a form value back into the body
 * of a new or stored thread. One resolver holds all conditions: a single channel on twitter, at
 * least one item, no retweet among the items and a schedule that converts to one scheduler. The
 * blocker reports its reason, while both writers go on with the channel and scheduler it returns.
 * Reading keeps media ids in the items, and the media themselves are collected separately.
 */
import { TWITTER_EXTRAS_V1_INITIAL_VALUE } from '@/shared/compose/networks/twitter';
import { extractTwitterThreadsPosts } from '@/shared/compose/postBodies';
import { composeExtractValueFromContent } from '@/shared/compose/storedPosts';
import type { MediaEntity } from '@/shared/records/media';
import type { PublishPost, Visibility } from '@/shared/records/publishPost';
import { getTwitterOptions } from '@/shared/utils/posts/postContent';
import { definedFields } from '@/shared/utils/presentFields';
import { snapshotOf } from '@/shared/utils/snapshotOf';
import { fromIndividualPost, toComposeV2FormatPostCommon } from './individualPosts';
import { type ReferenceTime, type SinglePostScheduler, toComposeV2FormatPostScheduler } from './schedulers';
import { type FormatPostContext, networkOf } from './stories';
import {
  type ComposeV2Channel,
  type ComposeV2FormValue,
  type ComposeV2ThreadValue,
  type ComposeV2WriteResult,
  createEmptyComposeV2Content,
  type ProfileNetworks,
} from './value';

type Thread = PublishPost['twitterThreads'] | null;

export type ComposeV2ThreadPostBody = ReturnType<typeof toComposeV2FormatPostCommon> & {
  type: 'twitterThreads';
  channelId: string;
  scheduler: SinglePostScheduler;
  twitterThreads: { posts: ReturnType<typeof extractTwitterThreadsPosts> };
  /**
   * Null in a new thread without a choice; an update takes the stored post's value from its
   * context.
   */
  visibility?: Visibility | null;
};

export const fromThreadPostItems = (thread: Thread): ComposeV2ThreadValue =>
  (thread?.posts ?? []).map(({ content }) => {
    // The formatted text is taken out so that it does not end up in the item, and the media are
    // taken out to be replaced by their ids.
    const { formattedText: _shown, medias, ...form } = composeExtractValueFromContent(content);
    return snapshotOf({
      composeBase: { ...form, text: form.text ?? '', medias: (medias ?? []).map(({ id }) => id) },
      twitterExtras: getTwitterOptions(content) ?? TWITTER_EXTRAS_V1_INITIAL_VALUE,
    });
  });

/**
 * Supplies the entities behind the ids that fromThreadPostItems keeps. Order follows the posts,
 * and a medium used in two of them appears twice.
 */
export const getThreadPostMedias = (thread: Thread): MediaEntity[] =>
  snapshotOf((thread?.posts ?? []).flatMap(({ content }) => content.medias ?? []));

export const fromThreadPost = (
  post: PublishPost,
  referenceTime: ReferenceTime = new Date(),
): ComposeV2FormValue => {
  // The reminder is stripped from these channels below, as a thread body has no field for one.
  const { channels, metadata } = fromIndividualPost(post, referenceTime, 'twitterThreads');
  return {
    globalContent: createEmptyComposeV2Content(),
    channels: channels.map(({ mobileReminder: _none, ...channel }) => channel),
    metadata,
    twitterThread: fromThreadPostItems(post.twitterThreads),
  };
};

/**
 * Hands the converted scheduler back with the channel, so the writers need not convert or check
 * again.
 */
const resolveThreadChannel = (
  { channels, twitterThread }: ComposeV2FormValue,
  profileNetworks: ProfileNetworks,
  referenceTime: ReferenceTime,
): ComposeV2WriteResult<{ channel: ComposeV2Channel; scheduler: SinglePostScheduler }> => {
  const refuse = (reason: string) => ({ ok: false as const, reason });
  // A second channel is enough to refuse, so there is no need to look further.
  const [channel, second] = channels;
  if (!channel || second || networkOf(profileNetworks, channel.profileId) !== 'twitter') {
    return refuse('thread-requires-one-x-profile');
  }
  // Covers both a missing list and an empty one.
  if (!twitterThread?.length) return refuse('thread-requires-item');
  // One item that retweets is enough to refuse the whole thread.
  if (twitterThread.some(({ twitterExtras }) => twitterExtras?.retweetTweet))
    return refuse('thread-retweet-item');
  const result = toComposeV2FormatPostScheduler(channel.scheduler, referenceTime, false);
  if (result.ok) return { ok: true, channel, scheduler: result.scheduler };
  // Reasons for a single post are put into those of a thread: more than one date becomes
  // 'thread-single-publishing-date', and whatever else the scheduler refuses becomes
  // 'thread-requires-schedule'.
  const isRepeated = result.reason === 'individual-single-publishing-date';
  return refuse(isRepeated ? 'thread-single-publishing-date' : 'thread-requires-schedule');
};

/** Why a value cannot become a thread; null when it can. */
export const getComposeV2ThreadPostBlocker = (
  value: ComposeV2FormValue,
  profileNetworks: ProfileNetworks,
  referenceTime: ReferenceTime = new Date(),
): string | null => {
  const result = resolveThreadChannel(value, profileNetworks, referenceTime);
  return result.ok ? null : result.reason;
};

/**
 * Takes the resolver's successful result as it is, which ties the body to a channel and scheduler
 * that have passed the checks.
 */
const toThreadBody = (
  value: ComposeV2FormValue,
  { channel, scheduler }: { channel: ComposeV2Channel; scheduler: SinglePostScheduler },
) => ({
  type: 'twitterThreads' as const,
  channelId: channel.profileId,
  scheduler,
  twitterThreads: { posts: extractTwitterThreadsPosts(value.twitterThread ?? []) },
});

/** One new post. */
export const toThreadPostsInbound = (
  value: ComposeV2FormValue,
  { draft, profileNetworks }: Pick<FormatPostContext, 'draft' | 'profileNetworks'>,
  referenceTime: ReferenceTime = new Date(),
): ComposeV2WriteResult<{ body: ComposeV2ThreadPostBody[] }> => {
  const result = resolveThreadChannel(value, profileNetworks, referenceTime);
  if (!result.ok) return result;
  const { approval, visibility } = value.metadata;
  // A new thread without an approval in the form says so with type 'NONE'; an update falls back to
  // the stored approval instead.
  const body = snapshotOf({
    ...toComposeV2FormatPostCommon(value.metadata, draft, approval ?? { type: 'NONE' }),
    ...toThreadBody(value, result),
    visibility: visibility ?? null,
  });
  // A list of one, in the same form as new stories, which can be several.
  return { ok: true, body: [body] };
};

/** What writes a stored thread back. */
export const toThreadPostUpdate = (
  value: ComposeV2FormValue,
  { approval, draft, profileNetworks, visibility }: FormatPostContext,
  referenceTime: ReferenceTime = new Date(),
): ComposeV2WriteResult<{ body: ComposeV2ThreadPostBody }> => {
  const result = resolveThreadChannel(value, profileNetworks, referenceTime);
  if (!result.ok) return result;
  // The form's approval goes before the stored one, but visibility is read from the context and
  // not from the form.
  const body = snapshotOf({
    ...toComposeV2FormatPostCommon(value.metadata, draft, value.metadata.approval ?? approval),
    ...toThreadBody(value, result),
    ...definedFields({ visibility }),
  });
  return { ok: true, body };
};
