import { debounceTime, Subject } from 'rxjs';
import './index';

it('what waits for a pause in typing is stored also when the clock of the device is put back meanwhile', () => {
  jest.useFakeTimers();
  const typed = new Subject<string>();
  const stored: string[] = [];
  typed.pipe(debounceTime(300)).subscribe((text) => stored.push(text));
  typed.next('Hel');
  jest.advanceTimersByTime(200);
  typed.next('Hello');
  jest.setSystemTime(Date.now() - 3_600_000);
  jest.advanceTimersByTime(300);
  expect(stored).toEqual(['Hello']);
  jest.useRealTimers();
});
