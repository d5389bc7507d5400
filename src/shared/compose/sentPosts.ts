import type { ComposePostBody, PublishPost } from '@/shared/records/publishPost';
import { dayjs } from '@/shared/utils/dayjs';
import { getScheduledTime } from './scheduler';

interface KnownPost {
  channelId: string;
  /** Of a thread: of all its parts. */
  text: string;
  medias: string[];
  isDraft: boolean;
  /** When it is to go out. None for a category: the service chooses the time. */
  time?: string;
}

/** What one channel was sent, as far as it can be found again among the posts of the service. */
export interface SentPost extends KnownPost {
  sentAt: string;
  /** What the member can change without the text: time, link and first comment. Older notes lack it. */
  terms?: string;
}

/** A post that the service holds, and what it was sent as. */
export interface HeldPost {
  sent: SentPost;
  post: PublishPost;
}

const toText = (contents: { text?: string }[]) =>
  contents.map(({ text }) => (text ?? '').replace(/\s+/g, ' ').trim()).join('\n');

export const toSentPost = (body: ComposePostBody, sentAt: string): SentPost => {
  const contents = body.twitterThreads?.posts.map(({ content }) => content) ?? [body.content ?? {}];
  const { type, scheduled } = body.scheduler ?? {};
  return {
    sentAt,
    terms: JSON.stringify([body.scheduler, body.content?.link, body.content?.fComment?.text]),
    channelId: body.channelId,
    text: toText(contents),
    medias: contents.flatMap(({ medias }) => medias ?? []),
    isDraft: body.isDraft === true,
    time: type === 'SCHEDULED' ? (scheduled ?? undefined) : type === 'CATEGORY' ? undefined : sentAt,
  };
};

const toKnownPost = (post: PublishPost): KnownPost => {
  const parts = post.type === 'twitterThreads' ? post.twitterThreads?.posts : undefined;
  const contents = parts?.map(({ content }) => content) ?? [post.content ?? {}];
  return {
    channelId: post.channel?.id ?? '',
    text: toText(contents),
    medias: contents.flatMap(({ medias }) => (medias ?? []).map(({ id }) => id)),
    isDraft: post.isDraft === true,
    time: getScheduledTime(post.scheduler) ?? post.publishedAt ?? undefined,
  };
};

export const isSamePost = (a: KnownPost, b: KnownPost) =>
  a.channelId === b.channelId &&
  a.text === b.text &&
  a.isDraft === b.isDraft &&
  a.medias.join() === b.medias.join();

/** Whether the member means the very same, also in what a stored post does not tell. */
export const isSameSending = (a: SentPost, b: SentPost) =>
  isSamePost(a, b) && (!a.terms || !b.terms || a.terms === b.terms);

// Clocks of phones and of the service differ, and whoever posts the same again does so later.
const CLOCK_MINUTES = 30;

const isNear = (a: string | undefined, b: string | undefined, minutes: number) =>
  !a || !b || Math.abs(dayjs(a).diff(b, 'minute', true)) <= minutes;

/** Those that are among the posts of the service. */
export const findHeldPosts = (sentPosts: readonly SentPost[], posts: readonly PublishPost[]): HeldPost[] => {
  const candidates = posts.map((post) => ({ post, known: toKnownPost(post) }));
  return sentPosts.flatMap((sent) => {
    const exactness = sent.time === sent.sentAt ? CLOCK_MINUTES : 1;
    const found = candidates.find(
      ({ post, known }) =>
        isSamePost(sent, known) &&
        isNear(post.createdAt, sent.sentAt, CLOCK_MINUTES) &&
        (sent.isDraft || isNear(known.time, sent.time, exactness)),
    );
    return found ? { sent, post: found.post } : [];
  });
};

const toSpan = ({ time, sentAt }: SentPost) => {
  const from = dayjs(time ?? sentAt);
  // The service chooses the time of a category's post.
  const [before, after] = time === sentAt ? [CLOCK_MINUTES, CLOCK_MINUTES] : [0, time ? 0 : 60 * 24 * 31];
  return [from.subtract(before, 'minute'), from.add(after, 'minute')].map((end) => end.format('YYYY-MM-DD'));
};

/** The spans of days in which a calendar shows these posts, drafts aside. */
export const getDaysOfPosts = (sentPosts: readonly SentPost[]) => {
  const spans = sentPosts.filter(({ isDraft }) => !isDraft).map((post) => toSpan(post).join('/'));
  return [...new Set(spans)].map((span) => {
    const [startDate = '', endDate = ''] = span.split('/');
    return { startDate, endDate };
  });
};
