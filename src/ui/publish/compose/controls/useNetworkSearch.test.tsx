import { act, renderHook } from '@testing-library/react-native';
import { Subject } from 'rxjs';
import { useNetworkSearch } from './useNetworkSearch';

const place = (id: string) => ({ id });

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it('lists the kept record first, then what the newest search finds, and goes on with one that failed', () => {
  const answers: Record<string, Subject<{ id: string }[]>> = {};
  const find = (text: string) => {
    answers[text] = new Subject();
    return answers[text];
  };
  const { result } = renderHook(() => useNetworkSearch({ find, kept: place('kept') }));
  const ids = () => result.current.items.map(({ id }) => id);
  const search = (text: string) => {
    act(() => result.current.setText(text));
    act(() => jest.advanceTimersByTime(1000));
  };
  expect(ids()).toEqual(['kept']);

  search('k');
  act(() => result.current.setText('kx'));
  search('ky');
  expect(answers.k.observed).toBe(false);
  expect(result.current.isSearching).toBe(true);
  act(() => answers.ky.next([place('new'), place('kept')]));
  expect(ids()).toEqual(['kept', 'new']);

  search('kyo');
  act(() => answers.kyo.error(new Error('offline')));
  expect(ids()).toEqual(['kept', 'new']);
  expect(result.current.isSearching).toBe(false);
  act(() => jest.advanceTimersByTime(3000));
  act(() => answers.kyo.next([place('kyoto')]));
  expect(ids()).toEqual(['kept', 'kyoto']);

  search('');
  expect(ids()).toEqual(['kept']);
  expect(Object.keys(answers)).toEqual(['k', 'ky', 'kyo']);
});

it('tells only of an answer that it found nothing', () => {
  const answer = new Subject<never[]>();
  const { result } = renderHook(() => useNetworkSearch({ find: () => answer, shortestText: 2 }));
  const tells = () => result.current.hasFoundNothing;
  const search = (text: string) => {
    act(() => result.current.setText(text));
    act(() => jest.advanceTimersByTime(1000));
  };
  search('k');
  expect(tells()).toBe(false);
  search('ky');
  expect(tells()).toBe(false);
  act(() => answer.next([]));
  expect(tells()).toBe(true);
  act(() => result.current.setText('kyo'));
  expect(tells()).toBe(false);
});
