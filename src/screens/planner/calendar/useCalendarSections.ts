import { useMemo } from 'react';
import type { PublishPost } from '@/shared/records/publishPost';
import { getGroupPostsByDate, getPostScheduleDate } from '@/shared/utils/posts/postSchedule';
import { type EntityMap, entitiesOf } from '@/store/core/entityAdapter';
import type { PlannerDateRange } from './plannerRange';

export interface CalendarDaySection {
  /** "YYYY-MM-DD". */
  title: string;
  data: PublishPost[];
  /** How many posts of the day are not shown. */
  postCount?: number;
}

interface Options {
  plannerRange: readonly string[];
  dateRange: PlannerDateRange;
  currentPostIds: readonly string[];
  postEntities: EntityMap<PublishPost>;
  maxDisplayLimit?: number;
  /** The device's: it tells on which day a post lies. */
  timezone?: string;
  /** Read out after the date of such a day. */
  dayWithPosts?: string;
}

const toSection = (title: string, posts: PublishPost[], limit: number): CalendarDaySection => {
  if (posts.length <= limit) return { title, data: posts };
  // The row that leads to the others takes the place of a post.
  const data = posts.slice(0, limit - 1);
  return { title, data, postCount: posts.length - data.length };
};

const NO_POSTS: PublishPost[] = [];

/** The days of the calendar with their posts, and the marks of its months. */
export const useCalendarSections = ({
  plannerRange,
  dateRange: { firstDate, lastDate },
  currentPostIds,
  postEntities,
  maxDisplayLimit = 4,
  timezone,
  dayWithPosts,
}: Options) => {
  // biome-ignore lint/correctness/useExhaustiveDependencies: after a flight, posts lie on other days
  const sections = useMemo(() => {
    // An answer may name a post twice.
    const posts = entitiesOf(postEntities, [...new Set(currentPostIds)]).filter(getPostScheduleDate);
    const postsByDay = getGroupPostsByDate(posts);
    return plannerRange.map((day) => toSection(day, postsByDay[day] ?? NO_POSTS, maxDisplayLimit));
  }, [currentPostIds, maxDisplayLimit, plannerRange, postEntities, timezone]);

  const markedDates = useMemo(
    () =>
      Object.fromEntries(
        sections.map(({ title, data }) => {
          const disabled = title < firstDate || title > lastDate;
          const marked = data.length > 0;
          // Without a text, the library adds English words.
          const label = dayWithPosts && { accessibilityLabel: marked ? dayWithPosts : ' ' };
          return [title, { marked, disabled, disableTouchEvent: disabled, ...label }];
        }),
      ),
    [dayWithPosts, firstDate, lastDate, sections],
  );

  return { sections, markedDates };
};
