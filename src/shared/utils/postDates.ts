import type { PublishPost } from '@/shared/records/publishPost';

type Dated = Pick<PublishPost, 'publishedAt' | 'scheduler'>;

/** When the post went out, else when it is to go out. */
export const getPostScheduleDate = ({ publishedAt, scheduler }: Dated) =>
  publishedAt || scheduler?.deliveryAt || undefined;

const twoDigits = (value: number) => (value < 10 ? `0${value}` : `${value}`);

// Without the date library, which would take ten times as long: a planner groups thousands of posts.
const localDayOf = (date: Date) =>
  `${date.getFullYear()}-${twoDigits(date.getMonth() + 1)}-${twoDigits(date.getDate())}`;

/** Posts by local calendar day, "YYYY-MM-DD"; those without a date count as today's. */
export const getGroupPostsByDate = <P extends Dated>(posts: readonly P[]) => {
  const days: Record<string, P[]> = {};
  for (const post of posts) {
    const date = getPostScheduleDate(post);
    const day = localDayOf(date ? new Date(date) : new Date());
    days[day] ??= [];
    days[day].push(post);
  }
  return days;
};
