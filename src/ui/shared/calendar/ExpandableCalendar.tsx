import { type ComponentProps, useContext, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  CalendarProvider,
  type ExpandableCalendarProps as LibraryCalendarProps,
} from 'react-native-calendars';
import { useToday } from '@/core/hooks/useToday';
import { useIntl } from '@/i18n/useIntl';
import { useIsCovered } from '@/platform/coveredPage';
import { deepMemo } from '../deepMemo';
import { PaperAvatar } from '../PaperAvatar';
import { useTheme } from '../theme/useTheme';
import { AgendaList, type AgendaListProps } from './AgendaList';
import type { AgendaSection } from './agendaRows';
import { useCalendarLocale } from './calendarLocale';
import { FoldableCalendar } from './FoldableCalendar';
import { ReadableCalendar } from './ReadableCalendar';
import { HANDLE_OVERHANG, useCalendarLook } from './useCalendarLook';
import { WeekCalendar } from './WeekCalendar';
import { WeekStart } from './WeekStart';

interface ExpandableCalendarProps<Item, Section extends AgendaSection<Item>>
  extends AgendaListProps<Item, Section> {
  /** `date` is today when it is not given. */
  calendarProviderProps?: Partial<ComponentProps<typeof CalendarProvider>>;
  calendarProps?: Partial<LibraryCalendarProps>;
  /** Only a week strip, without a month to unfold. */
  weekView?: boolean;
  /** A new key makes the agenda start afresh. */
  agendaListKey?: string;
}

const Arrow = ({ direction }: { direction: 'left' | 'right' }) => {
  const { colors } = useTheme();
  const intl = useIntl();
  return (
    <View
      accessibilityRole="image"
      accessibilityLabel={intl.formatMessage({ id: direction === 'left' ? 'kit.previous' : 'kit.next' })}
      style={styles.arrow}
    >
      <PaperAvatar.Icon
        size={24}
        icon={`chevron-${direction}`}
        color={colors.onPrimary}
        style={{ backgroundColor: colors.primary }}
      />
    </View>
  );
};

const renderArrow = (direction: 'left' | 'right') => <Arrow direction={direction} />;

const ExpandableCalendarRoot = <Item, Section extends AgendaSection<Item>>({
  calendarProviderProps,
  calendarProps,
  weekView,
  agendaListKey,
  ...agenda
}: ExpandableCalendarProps<Item, Section>) => {
  const { dark, colors } = useTheme();
  const theme = useCalendarLook();
  const { locale, monthFormat } = useCalendarLocale();
  const today = useToday();
  const firstDay = useContext(WeekStart);
  const frame = useRef<View>(null);
  const isCovered = useIsCovered(frame);
  // Without a size, no month would be in sight, and no number of days would fill the agenda: it would draw them all.
  const calendar = !isCovered && (
    <ReadableCalendar>
      <CalendarProvider
        {...calendarProviderProps}
        date={calendarProviderProps?.date ?? today}
        theme={theme}
        todayButtonStyle={{
          height: 44,
          borderRadius: 22,
          backgroundColor: colors.primary,
          ...calendarProviderProps?.todayButtonStyle,
        }}
        // The library reads its theme and its names once, and marks today once.
        key={`${locale} ${dark} ${today} ${firstDay}`}
      >
        {weekView ? (
          <WeekCalendar firstDay={firstDay} {...calendarProps} theme={theme} />
        ) : (
          <FoldableCalendar
            monthFormat={monthFormat}
            firstDay={firstDay}
            {...calendarProps}
            theme={theme}
            renderArrow={renderArrow}
            style={[styles.calendar, calendarProps?.style]}
          />
        )}
        <AgendaList {...agenda} key={agendaListKey} />
      </CalendarProvider>
    </ReadableCalendar>
  );
  return (
    <View ref={frame} style={styles.frame}>
      {calendar}
    </View>
  );
};

/** A month that folds into a week, above the agenda of its days. */
export const ExpandableCalendar = deepMemo(ExpandableCalendarRoot);

const styles = StyleSheet.create({
  frame: { flex: 1 },
  calendar: { paddingBottom: HANDLE_OVERHANG },
  arrow: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
});
