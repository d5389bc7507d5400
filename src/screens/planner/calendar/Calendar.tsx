import { useCallback, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { PublishPost } from '@/shared/records/publishPost';
import { PlannerNoDataItem } from '@/ui/publish/planner/PlannerNoDataItem';
import { PlannerPostItem } from '@/ui/publish/planner/PlannerPostItem';
import { PlannerViewMoreItem } from '@/ui/publish/planner/PlannerViewMoreItem';
import { pageHasMoved } from '@/ui/shared/aimedPress';
import { ExpandableCalendar } from '@/ui/shared/calendar/ExpandableCalendar';
import { deepMemo } from '@/ui/shared/deepMemo';
import { ActivityIndicatorPage } from '@/ui/shared/feedback/ActivityIndicator';
import { Touchable } from '@/ui/shared/Touchable';
import { toShortDay } from '../dayTexts';
import { PostsErrorState } from '../PostsErrorState';
import { useOpenPost } from '../useOpenPost';
import type { PlannerDisplayRange } from './plannerRange';
import { useCalendarPosts } from './useCalendarPosts';
import { type CalendarDaySection, useCalendarSections } from './useCalendarSections';
import { useReturnToToday } from './useReturnToToday';

interface Props {
  /** "YYYY-MM-DD". */
  selectedDate: string;
  onDateChange: (day: string) => void;
  onDateRangeChange: (range: PlannerDisplayRange) => void;
}

const LIST_DRAG = 'listDrag';
const TODAY_PRESS = 'todayPress';
const FEWEST_FIRST_ROWS = 100;
const MOST_ROWS_PER_DAY = 5;

const getInitialNumToRender = (sections: readonly CalendarDaySection[]) =>
  Math.max(
    FEWEST_FIRST_ROWS,
    sections.reduce((sum, { data }) => sum + Math.min(data.length + 2, MOST_ROWS_PER_DAY), 0),
  );

const toId = ({ id }: PublishPost) => id;

const PostRow = deepMemo(({ post, onPress }: { post: PublishPost; onPress: (postId: string) => void }) => (
  <Touchable onPress={() => onPress(post.id)} style={styles.row}>
    <PlannerPostItem value={post} showMeta showPostStatus />
  </Touchable>
));

/** Posts by day under a calendar, a month back and a month ahead. */
export const Calendar = deepMemo(({ selectedDate, onDateChange, onDateRangeChange }: Props) => {
  const { locale, formatMessage } = useIntl();
  const formatDay = useCallback((day: string) => toShortDay(day, locale), [locale]);
  const calendar = useCalendarPosts({ onDateRangeChange });
  const { dateRange, parentNavigation, plannerPostsLoading, activeCalendarContextKey } = calendar;
  const { sections, markedDates } = useCalendarSections({
    ...calendar,
    dayWithPosts: formatMessage({ id: 'planner.dayWithPosts' }),
  });
  const { agendaListKey, isSettling } = useReturnToToday(activeCalendarContextKey, onDateChange);

  const hasPosts = sections.some(({ data }) => data.length > 0);
  const [isShown, setShown] = useState(hasPosts);
  if (hasPosts && !isShown) setShown(true);

  const isExpecting = plannerPostsLoading && !hasPosts;

  const openPost = useOpenPost();
  const renderPost = useCallback(
    ({ item }: { item: PublishPost }) => <PostRow post={item} onPress={openPost} />,
    [openPost],
  );
  const renderDayEnd = useCallback(
    ({ section: { title, data, postCount } }: { section: CalendarDaySection }) => {
      // Before the answer, nobody knows.
      if (data.length === 0) return isExpecting ? null : <PlannerNoDataItem />;
      if (!postCount) return null;
      const openDay = () => parentNavigation?.navigate('PostList', { date: title });
      return <PlannerViewMoreItem count={postCount} onPress={openDay} />;
    },
    [isExpecting, parentNavigation],
  );

  // The calendar may hold on to the function that it was given first.
  const latestIsSettling = useRef(isSettling);
  latestIsSettling.current = isSettling;
  const changeDate = useCallback(
    (day: string, cause: string) => {
      // The button goes, and lets taps through to the posts.
      if (cause === TODAY_PRESS) pageHasMoved();
      if (!(latestIsSettling.current && cause === LIST_DRAG)) onDateChange(day);
    },
    [onDateChange],
  );
  const calendarProviderProps = useMemo(
    () => ({ date: selectedDate, showTodayButton: true, onDateChanged: changeDate }),
    [changeDate, selectedDate],
  );
  const calendarProps = useMemo(
    () => ({
      minDate: dateRange.firstDate,
      maxDate: dateRange.lastDate,
      markedDates,
      disableAllTouchEventsForDisabledDays: true,
      disableAllTouchEventsForInactiveDays: true,
      displayLoadingIndicator: plannerPostsLoading,
    }),
    [dateRange, markedDates, plannerPostsLoading],
  );

  // Without a word, a planner without a network would look like one without posts.
  if (calendar.hasFailed && !hasPosts) return <PostsErrorState onRetry={calendar.tryAgain} />;
  if (!isShown) return plannerPostsLoading ? <ActivityIndicatorPage /> : null;
  return (
    <View style={styles.fill}>
      <ExpandableCalendar
        sections={sections}
        // Posts that come in above the shown day would push it away.
        agendaListKey={isExpecting ? 'expecting' : agendaListKey}
        initialNumToRender={getInitialNumToRender(sections)}
        keyExtractor={toId}
        renderItem={renderPost}
        renderSectionFooter={renderDayEnd}
        dayFormatter={formatDay}
        stickySectionHeadersEnabled={false}
        avoidDateUpdates={isSettling}
        weekView={false}
        calendarProviderProps={calendarProviderProps}
        calendarProps={calendarProps}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  fill: { flex: 1 },
  row: { paddingHorizontal: 16, paddingVertical: 4 },
});
