import { act, renderHook } from '@testing-library/react-native';
import { StrictMode, useEffect } from 'react';
import { Observable, Subject } from 'rxjs';
import { useApiLoading } from './useApiLoading';

it('loads one portion at a time, tries a failed one again, and stops at the end', () => {
  const portions: Subject<{ loaded: boolean }>[] = [];
  const load$ = new Observable<{ loaded: boolean }>((subscriber) => {
    const portion = new Subject<{ loaded: boolean }>();
    portions.push(portion);
    return portion.subscribe(subscriber);
  });
  const { result } = renderHook(() => useApiLoading(load$));
  const loadMore = () => act(() => result.current.loadMore());

  act(() => {
    result.current.loadMore();
    result.current.loadMore();
  });
  expect(portions).toHaveLength(1);
  act(() => portions[0].error(new Error('offline')));
  expect(result.current.loading).toBe(false);

  loadMore();
  expect(result.current.loading).toBe(true);
  act(() => {
    portions[1].next({ loaded: true });
    portions[1].complete();
  });
  loadMore();
  expect(portions).toHaveLength(2);
  expect(result.current).toMatchObject({ loading: false, loaded: true });
});

const useFirstPortion = (load$: Observable<{ loaded: boolean }>) => {
  const { loadMore } = useApiLoading(load$);
  useEffect(loadMore, [loadMore]);
};

it('loads although React sets the screen up twice', () => {
  const portion$ = new Subject<{ loaded: boolean }>();
  renderHook(() => useFirstPortion(portion$), { wrapper: StrictMode });
  expect(portion$.observed).toBe(true);
});
