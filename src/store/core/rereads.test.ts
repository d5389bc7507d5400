import { map, Subject, take, timer } from 'rxjs';
import { askAgainWhen } from './rereads';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it('a slow list comes although its records are saved each second, and ends with the last of them', () => {
  let saved = 0;
  const changed$ = new Subject<void>();
  timer(1_000, 1_000)
    .pipe(take(20))
    .subscribe(() => {
      saved += 1;
      changed$.next();
    });
  // The service reads them when the request arrives.
  const ask = () => {
    const now = saved;
    return timer(1_500).pipe(map(() => now));
  };
  const shown: number[] = [];
  const onEnd = jest.fn();
  askAgainWhen(changed$, ask).subscribe({ next: (list) => shown.push(list), complete: onEnd });
  jest.advanceTimersByTime(10_000);
  expect(shown.length).toBeGreaterThan(0);
  jest.advanceTimersByTime(20_000);
  expect([shown.at(-1), onEnd.mock.calls.length]).toEqual([20, 1]);
});
