import type { PostContentOf, PublishPost } from '@/shared/records/publishPost';
import { isDeepEqual } from '../isDeepEqual';
import { getPostScheduleDate } from './postSchedule';

type Medium = { id: string } | null | undefined;

/** The addresses of pictures differ from answer to answer. */
const toReadable = (content: PostContentOf<{ id: string }> | null | undefined) => {
  const { attachments: _attachments, medias, ...rest } = content ?? {};
  return { ...rest, medias: medias?.map(({ id }) => id) };
};

const idOf = (medium: Medium) => medium?.id;

const toDecided = (post: PublishPost) => [
  post.channel?.id,
  getPostScheduleDate(post),
  toReadable(post.content),
  post.stories?.stories?.map(({ media, ...frame }) => ({ ...frame, media: idOf(media) })),
  post.twitterThreads?.posts?.map(({ content }) => toReadable(content)),
];

/** As the device keeps it: without the fields that are there, but undefined. */
const toKept = (value: unknown) => JSON.parse(JSON.stringify(value));

/** Whether it stands where it stood: planned, asked for, out. */
export const isAtSameStep = (a: PublishPost, b: PublishPost) =>
  a.state === b.state &&
  a.approval?.workflow?.currentStep?.stepNumber === b.approval?.workflow?.currentStep?.stepNumber;

/**
 * Whether who has seen the one has also seen what a decision about the other is about: text, media, channel, time and the
 * step that it waits at. Colleagues' approvals and labels change a post, too, but not what there is to read.
 */
export const isSameVersion = (seen: PublishPost, now: PublishPost) =>
  isAtSameStep(seen, now) &&
  ((!!seen.updatedAt && seen.updatedAt === now.updatedAt) ||
    isDeepEqual(toKept(toDecided(seen)), toKept(toDecided(now))));
