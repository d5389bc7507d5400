import { type ContextType, useContext, useMemo, useRef, useState } from 'react';
import { View } from 'react-native';
import { CalendarContext, ExpandableCalendar, type ExpandableCalendarProps } from 'react-native-calendars';

type Context = ContextType<typeof CalendarContext>;

/** The library's arrows and swipes know no first and last day. */
const useBounded = (context: Context, { minDate, maxDate }: ExpandableCalendarProps) =>
  useMemo(() => {
    const setDate: Context['setDate'] = (day, source) => {
      if (minDate && day < minDate) context.setDate(minDate, source);
      else context.setDate(maxDate && day > maxDate ? maxDate : day, source);
    };
    return { ...context, setDate };
  }, [context, minDate, maxDate]);

/**
 * The library's month that folds into a week. It listens only once for the height of its head, and stays invisible
 * without it: drawn anew before that, it would no longer listen. Until then it is shown as it was at first.
 */
export const FoldableCalendar = (props: ExpandableCalendarProps) => {
  const context = useBounded(useContext(CalendarContext), props);
  const [isMeasured, setMeasured] = useState(false);
  const latest = { props, context };
  const first = useRef(latest);
  const shown = isMeasured ? latest : first.current;
  const calendar = useMemo(() => <ExpandableCalendar {...shown.props} />, [shown.props]);
  return (
    <>
      <CalendarContext.Provider value={shown.context}>{calendar}</CalendarContext.Provider>
      {/* Its turn comes after the head's. */}
      <View onLayout={() => setMeasured(true)} />
    </>
  );
};
