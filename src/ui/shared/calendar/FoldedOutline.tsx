import { useContext } from 'react';
import { StyleSheet, View } from 'react-native';
import { CalendarContext, type ExpandableCalendarProps, LocaleConfig } from 'react-native-calendars';
import CalendarHeader from 'react-native-calendars/src/calendar/header';
import { FOLDED_HEIGHT } from './useCalendarLook';

/**
 * What a folded calendar looks like before its days are there. Its height is that of the real one, whose head is as high
 * as its texts: otherwise all that stands below would jump.
 */
export const FoldedOutline = ({
  theme,
  style,
  monthFormat,
  firstDay,
  renderArrow,
}: ExpandableCalendarProps) => {
  const { date } = useContext(CalendarContext);
  return (
    <View aria-hidden pointerEvents="none" style={[{ backgroundColor: theme?.calendarBackground }, style]}>
      <CalendarHeader
        theme={theme}
        monthFormat={monthFormat}
        firstDay={firstDay}
        renderArrow={renderArrow}
        disableArrowLeft
        disableArrowRight
        // The library's own kind of date.
        month={new LocaleConfig(date)}
        style={styles.head}
      />
      <View style={styles.week} />
    </View>
  );
};

const styles = StyleSheet.create({
  head: { paddingHorizontal: 15 },
  week: { height: FOLDED_HEIGHT },
});
