import type { ComposePostBody, PostContentOf, PublishPost } from '@/shared/records/publishPost';
import { dayjs } from '@/shared/utils/dayjs';
import { isAlike } from '@/shared/utils/isAlike';
import { toReaders } from '@/shared/utils/visibility';
import { withNews } from '@/shared/utils/withNews';
import { getApprovalSignature } from './approval';
import { getScheduledTime } from './scheduler';

interface KnownPost {
  channelId: string;
  /** The words of a thread are those of all its parts. */
  text: string;
  medias: string[];
  isDraft: boolean;
  /** When it is to go out. None for a category: the service chooses the time. */
  time?: string;
}

/** What one channel was sent, as far as it can be found again among the posts of the service. */
export interface SentPost extends KnownPost {
  /** The moment, by the clock of the service. */
  sentAt: string;
  /** When it was sent first, if that request may still arrive. */
  since?: string;
  /** Posts of the same words that were there before: these are others. */
  others?: string[];
  /** The member knows that it is out, and wants another version beside it. */
  isAccepted?: boolean;
  /** What else the member chose for it, as who has to approve it. Older notes lack it. */
  choices?: object;
}

/** A post that the service holds, and what it was sent as. */
export interface HeldPost {
  sent: SentPost;
  post: PublishPost;
}

const toText = (contents: { text?: string }[]) =>
  contents.map(({ text }) => (text ?? '').replace(/\s+/g, ' ').trim()).join('\n');

const sorted = (ids: readonly string[] | null | undefined) => [...(ids ?? [])].sort();

type Labelled = Pick<ComposePostBody, 'visibility' | 'tags' | 'watchers' | 'name' | 'icon' | 'customFields'>;

/** What the team notes about a post: all of it can be read from a stored one, too. */
const toLabels = ({ visibility, tags, watchers, name, icon, customFields }: Labelled) => ({
  visibility: toReaders(visibility),
  tags: sorted(tags),
  watchers: sorted(watchers),
  name,
  icon,
  customFields,
});

/** Each choice in one way: to tick and untick something is none. */
const toChoices = ({ approval, ...body }: ComposePostBody) => {
  const toOptions = ({ text, medias, ...options }: PostContentOf<string> = {}) => options;
  return {
    ...toLabels(body),
    scheduler: body.scheduler,
    approval: approval?.type !== 'NONE' && approval && getApprovalSignature(approval),
    isDeliveryTypeNotification: body.isDeliveryTypeNotification,
    mobileNotifyUsers: sorted(body.mobileNotifyUsers),
    options: toOptions(body.content),
    parts: body.twitterThreads?.posts.map(({ content }) => toOptions(content)),
  };
};

/** `known`: posts of which the member had heard when they sent this one. */
export const toSentPost = (
  body: ComposePostBody,
  sentAt: string,
  known: readonly PublishPost[] = [],
): SentPost => {
  const contents = body.twitterThreads?.posts.map(({ content }) => content) ?? [body.content ?? {}];
  const { type, scheduled } = body.scheduler ?? {};
  const sent = {
    sentAt,
    choices: toChoices(body),
    channelId: body.channelId,
    text: toText(contents),
    medias: contents.flatMap(({ medias }) => medias ?? []),
    isDraft: body.isDraft === true,
    time: type === 'SCHEDULED' ? (scheduled ?? undefined) : type === 'CATEGORY' ? undefined : sentAt,
  };
  const others = known.filter((post) => isSamePost(sent, toKnownPost(post))).map(({ id }) => id);
  return others.length > 0 ? { ...sent, others } : sent;
};

const toKnownPost = (post: PublishPost): KnownPost => {
  const parts = post.type === 'twitterThreads' ? post.twitterThreads?.posts : undefined;
  const contents = parts?.map(({ content }) => content ?? {}) ?? [post.content ?? {}];
  return {
    channelId: post.channel?.id ?? '',
    text: toText(contents),
    medias: contents.flatMap(({ medias }) => (medias ?? []).map(({ id }) => id)),
    isDraft: post.isDraft === true,
    time: getScheduledTime(post.scheduler) ?? post.publishedAt ?? undefined,
  };
};

const isSamePost = (a: KnownPost, b: KnownPost) =>
  a.channelId === b.channelId &&
  a.text === b.text &&
  a.isDraft === b.isDraft &&
  a.medias.join() === b.medias.join();

/** Whether the member means the very same, also in what cannot be read from a stored post. */
export const isSameSending = (a: SentPost, b: SentPost) =>
  isSamePost(a, b) && (!a.choices || !b.choices || isAlike(a.choices, b.choices));

/** What the app chooses by itself after the sending, as a first category, makes no other post of it. */
export const withFilledIn = (
  posts: readonly SentPost[],
  before: readonly ComposePostBody[],
  after: readonly ComposePostBody[],
): SentPost[] =>
  posts.map((post) => {
    const [was, is] = [before, after].map((bodies) =>
      bodies.find(({ channelId }) => channelId === post.channelId),
    );
    if (!post.choices || !was || !is) return post;
    return { ...post, choices: withNews(post.choices, toChoices(was), toChoices(is)) as object };
  });

export const sentAgain = ({ since, sentAt, others }: SentPost, again: SentPost): SentPost => ({
  ...again,
  since: since ?? sentAt,
  others,
});

// What the service's answers tell of its time is as old as they are.
const EARLIEST_MINUTES = 1;
// Whoever posts the same again later means another post.
const LATEST_MINUTES = 30;

const minutesBetween = (from: string, to: string) => dayjs(to).diff(from, 'minute', true);

const isOfItsTime = ({ sentAt, since = sentAt }: SentPost, time: string | undefined) =>
  !time ||
  (minutesBetween(since, time) >= -EARLIEST_MINUTES && minutesBetween(sentAt, time) <= LATEST_MINUTES);

const isForItsTime = (sent: SentPost, held: string | undefined) => {
  if (sent.isDraft || !sent.time || !held) return true;
  return sent.time === sent.sentAt ? isOfItsTime(sent, held) : Math.abs(minutesBetween(sent.time, held)) <= 1;
};

/** Whether a post has become what was sent for it. */
export const isHeldAs = (sent: SentPost, post: PublishPost) => {
  const known = toKnownPost(post);
  return isSamePost(sent, known) && isForItsTime(sent, known.time);
};

/** Whether a post has the labels with which it was sent. */
export const isLabelledAs = ({ choices = {} }: SentPost, post: PublishPost) => {
  const labels = toLabels(post);
  return isAlike({ ...choices, ...labels }, choices);
};

/** Those that are among the posts of the service. */
export const findHeldPosts = (sentPosts: readonly SentPost[], posts: readonly PublishPost[]): HeldPost[] => {
  const candidates = posts.map((post) => ({ post, known: toKnownPost(post) }));
  return sentPosts.flatMap((sent) => {
    const found = candidates.find(
      ({ post, known }) =>
        isSamePost(sent, known) &&
        !sent.others?.includes(post.id) &&
        isOfItsTime(sent, post.createdAt) &&
        isForItsTime(sent, known.time),
    );
    return found ? { sent, post: found.post } : [];
  });
};

/** From when to when it can stand in a calendar. */
const toSpan = ({ time, sentAt, since = sentAt }: SentPost) => {
  if (time && time !== sentAt) return [dayjs(time), dayjs(time)];
  const earliest = dayjs(since).subtract(EARLIEST_MINUTES, 'minute');
  // The service chooses the time of a category's post.
  return [earliest, time ? dayjs(sentAt).add(LATEST_MINUTES, 'minute') : dayjs(sentAt).add(31, 'day')];
};

/** The spans of days in which a calendar shows these posts, drafts aside. */
export const getDaysOfPosts = (sentPosts: readonly SentPost[]) => {
  const spans = sentPosts
    .filter(({ isDraft }) => !isDraft)
    .map((post) =>
      toSpan(post)
        .map((end) => end.format('YYYY-MM-DD'))
        .join('/'),
    );
  return [...new Set(spans)].map((span) => {
    const [startDate = '', endDate = ''] = span.split('/');
    return { startDate, endDate };
  });
};
