import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AccessibilityInfo, FlatList, StyleSheet, View } from 'react-native';
import type { ExpandableCalendarProps } from 'react-native-calendars';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import { DatePicker } from '../datetime/DatePicker';
import { PaperProviderWrapper } from '../theme/PaperProviderWrapper';
import { ExpandableCalendar } from './ExpandableCalendar';
import { WeekStart } from './WeekStart';

jest.useFakeTimers({ now: new Date('2027-01-05T12:00:00') });

interface Props extends ExpandableCalendarProps {
  locale?: 'en' | 'ja';
  date?: string;
  onDateChanged?: (day: string) => void;
}

const Page = ({ locale = 'en', date, onDateChanged, ...calendar }: Props) => (
  <TranslateMessageProvider locale={locale}>
    <PaperProviderWrapper dark={false}>
      <ExpandableCalendar
        sections={[]}
        renderItem={() => null}
        calendarProviderProps={{ date, onDateChanged }}
        calendarProps={{ ...calendar, testID: 'calendar' }}
      />
    </PaperProviderWrapper>
  </TranslateMessageProvider>
);

const find = (part: string) => screen.getByTestId(`calendar.${part}`, { includeHiddenElements: true });

const layout = { nativeEvent: { layout: { x: 0, y: 0, width: 750, height: 80 } } };

/** Until then it stays as it was at first. */
const measureParts = () => {
  for (const part of screen.UNSAFE_getAllByType(View)) {
    if (part.props.onLayout) fireEvent(part, 'layout', layout);
  }
};

it.each<['en' | 'ja', string]>([
  ['en', 'January 2027'],
  ['ja', '2027年1月'],
])('shows its month also when it is drawn anew at once (%s)', (locale, month) => {
  const { rerender } = render(<Page locale={locale} />);
  rerender(<Page locale={locale} displayLoadingIndicator />);
  fireEvent(screen.getByTestId('calendar.calendarList.staticHeader'), 'layout', layout);
  expect(StyleSheet.flatten(screen.getByTestId('calendar').props.style).opacity).not.toBe(0);
  screen.getAllByText(month, { includeHiddenElements: true });
});

it.each([
  ['Sunday', 0, 'SMTWTFS', '2027-01-17'],
  ['Monday', 1, 'MTWTFSS', '2027-01-11'],
])(
  'weeks begin on %s for a member who wants it so, also where a day is chosen',
  (_day, start, names, nextWeek) => {
    const date = new Date('2027-01-10T12:00:00');
    render(
      <WeekStart.Provider value={start}>
        <Page date="2027-01-10" />
      </WeekStart.Provider>,
    );
    const initials = () =>
      screen
        .getAllByText(/^[SMTWF]$/, { includeHiddenElements: true })
        .slice(0, 7)
        .map(({ props }) => props.children)
        .join('');
    expect(initials()).toBe(names);
    measureParts();
    expect(initials()).toBe(names);
    const { data, initialScrollIndex } = find('weekCalendar.list').props;
    expect(data[initialScrollIndex + 1]).toBe(nextWeek);

    screen.unmount();
    // The toolkit misses its icons.
    jest.spyOn(console, 'warn').mockImplementation(() => {});
    render(
      <WeekStart.Provider value={start}>
        <PaperProviderWrapper dark={false}>
          <TranslateMessageProvider locale="en">
            <DatePicker
              mode="single"
              locale="en"
              visible
              date={date}
              onConfirm={() => {}}
              onDismiss={() => {}}
            />
          </TranslateMessageProvider>
        </PaperProviderWrapper>
      </WeekStart.Provider>,
    );
    measureParts();
    expect(initials()).toBe(names);
    jest.restoreAllMocks();
  },
);

it('its arrows end at the last day', () => {
  const onDateChanged = jest.fn();
  render(<Page date="2027-02-28" maxDate="2027-03-02" onDateChanged={onDateChanged} />);
  fireEvent.press(find('calendarList.staticHeader.rightArrow'));
  expect(onDateChanged.mock.lastCall?.[0]).toBe('2027-03-02');
});

it.each(['weekCalendar', 'calendarList'])('comes back after every swipe past its last day (%s)', (name) => {
  render(<Page date="2027-02-28" maxDate="2027-02-28" />);
  measureParts();
  const scrolls = (['scrollToIndex', 'scrollToOffset'] as const).map((method) =>
    jest.spyOn(FlatList.prototype, method).mockReturnValue(),
  );
  const swipeTo = (page: number) => {
    const { data, initialScrollIndex, viewabilityConfigCallbackPairs } = find(`${name}.list`).props;
    const viewableItems = [{ item: data[initialScrollIndex + page], isViewable: true }];
    for (const scroll of scrolls) scroll.mockClear();
    act(() => viewabilityConfigCallbackPairs[0].onViewableItemsChanged({ viewableItems, changed: [] }));
    act(() => jest.advanceTimersByTime(200));
    return scrolls.some(({ mock }) => mock.calls.length > 0);
  };
  expect(swipeTo(1)).toBe(true);
  swipeTo(0);
  expect(swipeTo(1)).toBe(true);
  jest.restoreAllMocks();
});

it('tells a screen reader the chosen day, and shows its month', async () => {
  jest.spyOn(AccessibilityInfo, 'isScreenReaderEnabled').mockResolvedValue(true);
  const marks = { '2027-01-20': { marked: true, accessibilityLabel: '投稿あり' } };
  const { rerender } = render(<Page locale="ja" date="2027-02-03" markedDates={marks} />);
  await act(async () => {});
  measureParts();
  screen.getByLabelText(/2027年2月3日 水曜日 選択中/);
  rerender(<Page locale="ja" date="2027-01-20" markedDates={marks} />);
  screen.getByLabelText(/2027年1月20日 水曜日 選択中 投稿あり/);
  jest.restoreAllMocks();
});
