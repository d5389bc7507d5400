import type { PublishPostOf } from '@/shared/records/publishPost';
import { countCalendarDays } from '@/shared/utils/calendarDays';
import { type ConfigType, DATE_FORMAT, dayjs } from '@/shared/utils/dayjs';
import { getGroupPostsByDate, getPostScheduleDate } from '@/shared/utils/posts/postSchedule';

/** A day, a post of that day, or the note that it has none. */
type PlannerListRow<Post> =
  | { isHeader: true; noPosts: false; postGroups: 1; dateHeader: string }
  | { isHeader: false; noPosts: true; postGroups: 1; dateHeader: string }
  /** `postGroups`: how many posts go out at this very second, told by the first of them. */
  | { isHeader: false; noPosts: false; postGroups: number; post: Post };

const toPostRows = <Post extends PublishPostOf<unknown>>(posts: readonly Post[]): PlannerListRow<Post>[] => {
  const now = Date.now();
  const bySecond = new Map<number, Post[]>();
  for (const post of posts) {
    const date = getPostScheduleDate(post);
    const second = Math.floor((date ? Date.parse(date) : now) / 1000);
    const group = bySecond.get(second);
    if (group) group.push(post);
    else bySecond.set(second, [post]);
  }
  return [...bySecond]
    .sort(([one], [other]) => one - other)
    .flatMap(([, group]) =>
      group.map((post, index) => ({
        isHeader: false,
        noPosts: false,
        postGroups: index === 0 ? group.length : 0,
        post,
      })),
    );
};

/** The rows of a list that shows each day from the first to the last. */
export const getPlannerListPosts = <Post extends PublishPostOf<unknown>>(
  firstDay: ConfigType,
  lastDay: ConfigType,
  posts: readonly Post[],
): PlannerListRow<Post>[] => {
  if (!firstDay || !lastDay) return [];
  const first = dayjs(firstDay);
  const postsByDay = getGroupPostsByDate(posts);
  return Array.from({ length: countCalendarDays(first, lastDay) }, (_, index) =>
    first.add(index, 'day'),
  ).flatMap((day) => {
    const dateHeader = day.toISOString();
    const ofDay = postsByDay[day.format(DATE_FORMAT)];
    return [
      { isHeader: true, noPosts: false, postGroups: 1, dateHeader },
      ...(ofDay
        ? toPostRows(ofDay)
        : [{ isHeader: false, noPosts: true, postGroups: 1, dateHeader } as const]),
    ];
  });
};
