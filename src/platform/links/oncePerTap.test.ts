import { noteTouch } from '../touches';
import { oncePerTap } from './oncePerTap';

it('opens one page for a double tap, and every other one', () => {
  jest.useFakeTimers();
  noteTouch();
  const open = jest.fn();
  const openOnce = oncePerTap(open);
  for (const url of ['help', 'help', 'terms', 'help']) openOnce(url);
  jest.advanceTimersByTime(1_000);
  openOnce('help');
  expect(open.mock.calls.flat()).toEqual(['help', 'terms', 'help', 'help']);
  jest.useRealTimers();
});
