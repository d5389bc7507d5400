import { act, renderHook } from '@testing-library/react-native';
import { Subject } from 'rxjs';
import { type LocationOption, useLocations } from './useLocations';

const place = (id: string): LocationOption => ({ id, name: id });

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it('lists the kept location first, then what the newest search finds, also when the next one fails', () => {
  const answers: Record<string, Subject<LocationOption[]>> = {};
  const fetchItems = (text: string) => {
    answers[text] = new Subject();
    return answers[text];
  };
  const { result, rerender } = renderHook(useLocations<LocationOption>, {
    initialProps: { text: '', value: place('kept'), fetchItems },
  });
  const ids = () => result.current.locations.map(({ id }) => id);
  const search = (text: string, value: LocationOption | undefined = place('kept')) => {
    rerender({ text, value, fetchItems } as never);
    act(() => jest.advanceTimersByTime(1000));
  };
  expect(ids()).toEqual(['kept']);

  search('k');
  search('ky');
  expect(answers.k.observed).toBe(false);
  expect(result.current.isBusy).toBe(true);
  act(() => answers.ky.next([place('new'), place('kept')]));
  expect(ids()).toEqual(['kept', 'new']);

  search('kyo');
  act(() => answers.kyo.error(new Error('offline')));
  expect(ids()).toEqual(['kept', 'new']);
  expect(result.current.isBusy).toBe(false);

  search('');
  expect(ids()).toEqual(['kept']);
  expect(Object.keys(answers)).toEqual(['k', 'ky', 'kyo']);
});
