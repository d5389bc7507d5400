import { type ContextType, useContext, useDeferredValue, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { CalendarContext, ExpandableCalendar, type ExpandableCalendarProps } from 'react-native-calendars';
import { DATE_FORMAT, dayjs } from '@/shared/utils/dayjs';
import { FoldedOutline } from './FoldedOutline';
import { useReadAloudMonth } from './useReadAloudMonth';

type Context = ContextType<typeof CalendarContext>;

const SWIPES: readonly unknown[] = ['pageScroll', 'weekScroll'];

/** The library's arrows and swipes know no first and last day. */
const useBounded = (context: Context, { minDate = '', maxDate = '9999' }: ExpandableCalendarProps) => {
  // The library may hold on to the function that it was given first.
  const latest = useRef(context);
  latest.current = context;
  return useMemo(() => {
    const setDate: Context['setDate'] = (day, source) => {
      const { date, setDate: set } = latest.current;
      if (day >= minDate && day <= maxDate) return set(day, source);
      const [end, beside] = day < minDate ? [minDate, 1] : [maxDate, -1];
      if (!SWIPES.includes(source)) return set(end, source);
      // Weeks and months that were swiped away come back only when the day changes, and not by a swipe of weeks.
      const shown = date === end ? dayjs(end).add(beside, 'day').format(DATE_FORMAT) : end;
      set(shown, 'pageScroll' as typeof source);
    };
    return { ...context, setDate };
  }, [context, minDate, maxDate]);
};

interface MeasuredProps extends ExpandableCalendarProps {
  isMeasured: boolean;
  onMeasured: () => void;
}

/**
 * The library's month that folds into a week. It listens only once for the height of its head, and stays invisible
 * without it: drawn anew before that, it would no longer listen. Until then it is shown as it was at first, and lies
 * over its outline.
 */
const MeasuredCalendar = ({ isMeasured, onMeasured, ...props }: MeasuredProps) => {
  const context = useBounded(useContext(CalendarContext), props);
  const latest = { props: useReadAloudMonth(props, context.date), context };
  const first = useRef({ context, props: { ...props, style: [props.style, styles.over] } });
  const shown = isMeasured ? latest : first.current;
  const calendar = useMemo(() => <ExpandableCalendar {...shown.props} />, [shown.props]);
  return (
    <>
      <CalendarContext.Provider value={shown.context}>{calendar}</CalendarContext.Provider>
      {/* Its turn comes after the head's. */}
      <View onLayout={onMeasured} />
    </>
  );
};

/** Its months and weeks take longer to draw than all the rest of a page, which therefore comes first. */
export const FoldableCalendar = (props: ExpandableCalendarProps) => {
  const isDue = useDeferredValue(true, false);
  const [isMeasured, setMeasured] = useState(false);
  return (
    <>
      {!isMeasured && <FoldedOutline {...props} />}
      {isDue && <MeasuredCalendar {...props} isMeasured={isMeasured} onMeasured={() => setMeasured(true)} />}
    </>
  );
};

const styles = StyleSheet.create({ over: { position: 'absolute', top: 0, left: 0, right: 0 } });
