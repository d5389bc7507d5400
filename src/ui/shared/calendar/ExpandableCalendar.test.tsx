import { fireEvent, render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import { PaperProviderWrapper } from '../theme/PaperProviderWrapper';
import { ExpandableCalendar } from './ExpandableCalendar';

jest.useFakeTimers({ now: new Date('2027-01-05T12:00:00') });

it.each<['en' | 'ja', string]>([
  ['en', 'January 2027'],
  ['ja', '2027年1月'],
])('shows its month also when it is drawn anew at once (%s)', (locale, month) => {
  const draw = (displayLoadingIndicator: boolean) => (
    <TranslateMessageProvider locale={locale}>
      <PaperProviderWrapper dark={false}>
        <ExpandableCalendar
          sections={[]}
          renderItem={() => null}
          calendarProps={{ displayLoadingIndicator, testID: 'calendar' }}
        />
      </PaperProviderWrapper>
    </TranslateMessageProvider>
  );
  const { rerender } = render(draw(false));
  rerender(draw(true));
  const layout = { nativeEvent: { layout: { x: 0, y: 0, width: 390, height: 80 } } };
  fireEvent(screen.getByTestId('calendar.calendarList.staticHeader'), 'layout', layout);
  expect(StyleSheet.flatten(screen.getByTestId('calendar').props.style).opacity).not.toBe(0);
  screen.getAllByText(month, { includeHiddenElements: true });
});

it('its arrows end at the last day', () => {
  const onDateChanged = jest.fn();
  render(
    <TranslateMessageProvider locale="en">
      <PaperProviderWrapper dark={false}>
        <ExpandableCalendar
          sections={[]}
          renderItem={() => null}
          calendarProviderProps={{ date: '2027-02-28', onDateChanged }}
          calendarProps={{ minDate: '2026-12-01', maxDate: '2027-03-02', testID: 'calendar' }}
        />
      </PaperProviderWrapper>
    </TranslateMessageProvider>,
  );
  const arrow = 'calendar.calendarList.staticHeader.rightArrow';
  fireEvent.press(screen.getByTestId(arrow, { includeHiddenElements: true }));
  expect(onDateChanged.mock.lastCall?.[0]).toBe('2027-03-02');
});
