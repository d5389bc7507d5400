import { useEffect, useState } from 'react';
import { AccessibilityInfo } from 'react-native';
import type { ExpandableCalendarProps } from 'react-native-calendars';
import { useIntl } from '@/i18n/useIntl';

/**
 * With a screen reader on, the library shows a plain month, which knows neither the chosen day nor when that lies in
 * another month.
 */
export const useReadAloudMonth = (
  calendar: ExpandableCalendarProps,
  chosenDay: string,
): ExpandableCalendarProps => {
  const { formatMessage } = useIntl();
  const [isReadAloud, setReadAloud] = useState(false);
  useEffect(() => {
    void AccessibilityInfo.isScreenReaderEnabled().then(setReadAloud);
  }, []);
  if (!isReadAloud) return calendar;
  const mark = calendar.markedDates?.[chosenDay];
  const accessibilityLabel = `${formatMessage({ id: 'kit.chosenDay' })} ${mark?.accessibilityLabel ?? ''}`;
  return {
    ...calendar,
    initialDate: chosenDay,
    markedDates: { ...calendar.markedDates, [chosenDay]: { ...mark, selected: true, accessibilityLabel } },
  };
};
