import type { PublishPostOf } from '@/shared/records/publishPost';

type Dated = Pick<PublishPostOf<unknown>, 'publishedAt' | 'scheduler'>;

/** When a post went out, else when it will. */
export const getPostScheduleDate = ({ publishedAt, scheduler }: Dated): string | undefined =>
  publishedAt || scheduler?.deliveryAt || undefined;

const byDate = (one: string | undefined, other: string | undefined) => {
  if (one === other) return 0;
  if (!one || !other) return one ? -1 : 1;
  return one < other ? -1 : 1;
};

/** Posts without a date stand last, or first when the order is turned round. */
export const sortByPostScheduleDate = <Post extends Dated>(
  posts: readonly Post[],
  direction: 'asc' | 'desc' = 'desc',
): Post[] => {
  const ascending = [...posts].sort((one, other) =>
    byDate(getPostScheduleDate(one), getPostScheduleDate(other)),
  );
  return direction === 'asc' ? ascending : ascending.reverse();
};

const twoDigits = (value: number) => (value < 10 ? `0${value}` : `${value}`);

// Without the date library, which would take ten times as long: a planner groups thousands of posts.
const localDayOf = (date: Date) =>
  `${date.getFullYear()}-${twoDigits(date.getMonth() + 1)}-${twoDigits(date.getDate())}`;

/** Posts by local calendar day, "YYYY-MM-DD"; those without a date count as today's. */
export const getGroupPostsByDate = <Post extends Dated>(posts: readonly Post[]): Record<string, Post[]> => {
  const days: Record<string, Post[]> = {};
  for (const post of posts) {
    const date = getPostScheduleDate(post);
    const day = localDayOf(date ? new Date(date) : new Date());
    days[day] ??= [];
    days[day].push(post);
  }
  return days;
};
