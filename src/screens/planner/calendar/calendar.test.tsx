/** @jest-environment <rootDir>/scripts/machineZoneEnvironment.js */
import { act, renderHook } from '@testing-library/react-native';
import { AppState, type AppStateStatus } from 'react-native';
import type { PublishPost } from '@/shared/records/publishPost';
import { consolidateDateRange, getPlannerRange } from './plannerRange';
import { useCalendarSections } from './useCalendarSections';
import { useReturnToToday } from './useReturnToToday';

declare const setMachineZone: (zone: string) => void;

jest.mock('@react-navigation/native', () => ({
  useFocusEffect: (effect: () => void) => jest.requireActual('react').useEffect(effect, [effect]),
  useNavigation: () => ({ isFocused: () => true }),
}));

it.each([
  ['2027-03-31', '2027-02-01', '2027-04-30', 89],
  ['2027-12-31', '2027-11-01', '2028-01-31', 92],
])('opened on %s, it spans %s to %s', (today, firstDate, lastDate, count) => {
  const range = consolidateDateRange(today);
  expect(range).toEqual({ firstDate, lastDate });
  const days = getPlannerRange(range);
  expect([days.length, days[0], days.at(-1)]).toEqual([count, firstDate, lastDate]);
  expect(getPlannerRange(range, { includeFirst: false, includeLast: false })).toEqual(days.slice(1, -1));
  const wider = { firstDate: '2026-01-01', lastDate: '2027-01-01' };
  expect(consolidateDateRange(today, wider)).toEqual({ firstDate: '2026-01-01', lastDate });
});

it('shows four posts of a day, or three and how many more there are', () => {
  const post = (id: string, publishedAt?: string): PublishPost => ({ id, type: 'post', publishedAt });
  const posts = [
    ...['a', 'b', 'c', 'd'].map((id) => post(id, '2027-01-01T12:00:00')),
    ...['e', 'f', 'g', 'h', 'i'].map((id) => post(id, '2027-01-02T12:00:00')),
    post('undated'),
  ];
  const { result } = renderHook(() =>
    useCalendarSections({
      plannerRange: ['2027-01-01', '2027-01-02', '2027-01-03'],
      dateRange: { firstDate: '2027-01-01', lastDate: '2027-01-02' },
      currentPostIds: [...posts.map(({ id }) => id), 'not held'],
      postEntities: Object.fromEntries(posts.map((one) => [one.id, one])),
    }),
  );
  expect(
    result.current.sections.map(({ data, postCount }) => [data.map(({ id }) => id).join(''), postCount]),
  ).toEqual([
    ['abcd', undefined],
    ['efg', 2],
    ['', undefined],
  ]);
  expect(result.current.markedDates['2027-01-03']).toEqual({
    marked: false,
    disabled: true,
    disableTouchEvent: true,
  });
});

it('after a flight, posts lie on the days of where the member is', () => {
  setMachineZone('Asia/Tokyo');
  const posts = { a: { id: 'a', type: 'post', publishedAt: '2027-01-01T20:00:00Z' } as PublishPost };
  const calendar = {
    plannerRange: ['2027-01-01', '2027-01-02'],
    dateRange: { firstDate: '2027-01-01', lastDate: '2027-01-02' },
    currentPostIds: ['a'],
    postEntities: posts,
  };
  const { result, rerender } = renderHook(
    (timezone: string) => useCalendarSections({ ...calendar, timezone }),
    {
      initialProps: 'Asia/Tokyo',
    },
  );
  const daysOfPosts = () => result.current.sections.map(({ data }) => data.length);
  expect(daysOfPosts()).toEqual([0, 1]);
  setMachineZone('America/New_York');
  rerender('America/New_York');
  expect(daysOfPosts()).toEqual([1, 0]);
});

it('comes back to the day that it is now, also when the app was left open overnight', () => {
  jest.useFakeTimers({ now: new Date('2027-01-01T23:00:00') });
  let changeAppState: (state: AppStateStatus) => void = () => {};
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_type, listener) => {
    changeAppState = listener as typeof changeAppState;
    return { remove: () => {} } as never;
  });
  const changeDate = jest.fn();
  const { result, rerender } = renderHook((key: string) => useReturnToToday(key, changeDate), {
    initialProps: 'all',
  });
  const settle = () => act(() => jest.advanceTimersByTime(1_000));
  settle();
  expect(changeDate.mock.calls).toEqual([['2027-01-01']]);
  expect(result.current).toEqual({ agendaListKey: '1', isSettling: false });

  act(() => changeAppState('background'));
  jest.setSystemTime(new Date('2027-01-02T08:00:00'));
  act(() => changeAppState('active'));
  expect(changeDate).toHaveBeenLastCalledWith('2027-01-02');
  expect(result.current.isSettling).toBe(true);
  settle();
  rerender('section');
  expect(result.current).toEqual({ agendaListKey: '2', isSettling: true });
  settle();
  expect(result.current).toEqual({ agendaListKey: '3', isSettling: false });
  jest.useRealTimers();
});
