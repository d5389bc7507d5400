import { NEVER, Observable, Subject } from 'rxjs';
import { besideOthers } from './besideOthers';

it('once the page is drawn, lets a few go at once, the next when one ends or is given up, and none wait for long', () => {
  jest.useFakeTimers();
  let draw = () => {};
  globalThis.requestAnimationFrame = (work) => {
    draw = () => {
      work(0);
      jest.advanceTimersByTime(0);
    };
    return 0;
  };
  const sent: string[] = [];
  const ask = (name: string, answer$: Observable<unknown> = NEVER) =>
    besideOthers(
      new Observable((subscriber) => {
        sent.push(name);
        return answer$.subscribe(subscriber);
      }),
    ).subscribe();
  const first$ = new Subject();
  const asking = [ask('a', first$), ask('b'), ask('c'), ask('d'), ask('e')];
  expect(sent).toEqual([]);
  draw();
  expect(sent).toEqual(['a', 'b']);
  first$.complete();
  expect(sent).toEqual(['a', 'b', 'c']);
  asking[3]!.unsubscribe();
  asking[1]!.unsubscribe();
  expect(sent).toEqual(['a', 'b', 'c', 'e']);
  asking.push(ask('f'));
  expect(sent).toHaveLength(4);
  jest.advanceTimersByTime(1_000);
  expect(sent).toEqual(['a', 'b', 'c', 'e', 'f']);
  for (const one of asking) one.unsubscribe();
  jest.useRealTimers();
});
