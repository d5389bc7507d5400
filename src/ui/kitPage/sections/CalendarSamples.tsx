import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { dayjs } from '@/shared/utils/dayjs';
import { ExpandableCalendar } from '@/ui/shared/calendar/ExpandableCalendar';
import { ListItem } from '@/ui/shared/list/ListItem';
import { Text } from '@/ui/shared/Text';

const DAYS = 89;

const renderPost = ({ item }: { item: string }) => <ListItem title={item} />;

const renderEmptyDay = ({ section }: { section: { data: readonly string[] } }) =>
  section.data.length === 0 ? <ListItem description="No posts scheduled for this date" /> : null;

const formatDay = (day: string) => dayjs(day).format('ddd, MMM D');

/** Three months of days, each third of them with posts. */
export const CalendarSamples = () => {
  const [date, setDate] = useState(() => dayjs().format('YYYY-MM-DD'));
  const { sections, markedDates } = useMemo(() => {
    const first = dayjs().subtract(1, 'month').startOf('month');
    const days = Array.from({ length: DAYS }, (_, index) => ({
      title: first.add(index, 'day').format('YYYY-MM-DD'),
      data: index % 3 === 0 ? [`Post ${index}`, `Reminder ${index}`] : [],
    }));
    const marks = days.map(({ title, data }) => [title, { marked: data.length > 0 }]);
    return { sections: days, markedDates: Object.fromEntries(marks) };
  }, []);
  return (
    <View style={styles.page}>
      <Text testID="date" style={styles.date}>
        {date}
      </Text>
      <ExpandableCalendar
        sections={sections}
        renderItem={renderPost}
        renderSectionFooter={renderEmptyDay}
        stickySectionHeadersEnabled={false}
        dayFormatter={formatDay}
        calendarProviderProps={{ date, showTodayButton: true, onDateChanged: setDate }}
        calendarProps={{ markedDates }}
      />
    </View>
  );
};

const styles = StyleSheet.create({ page: { flex: 1 }, date: { padding: 8, textAlign: 'center' } });
