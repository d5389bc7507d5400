import { AppState, type AppStateStatus } from 'react-native';
import { connectWhileSeen } from './connectWhileSeen';
import type { Pusher } from './Pusher';

const MINUTE = 60_000;

let changeAppState: (state: AppStateStatus) => void;
let hearMessage: () => void;
let done: string[];
let end: () => void;

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_type, listener) => {
    changeAppState = listener as typeof changeAppState;
    return { remove: () => {} } as never;
  });
  done = [];
  end = connectWhileSeen({
    connect: () => done.push('connect'),
    disconnect: () => done.push('disconnect'),
    connection: { bind: (_event: string, listener: () => void) => (hearMessage = listener) },
  } as unknown as Pusher);
});
afterEach(() => {
  end();
  jest.useRealTimers();
});

it.each<[what: string, states: AppStateStatus[], away: number]>([
  ['a look at the notifications, however long', ['inactive', 'active'], 10 * MINUTE],
  ['a photo that is picked', ['background', 'active'], MINUTE / 4],
])('the connection stands for %s', (_what, [left, back], away) => {
  changeAppState(left);
  jest.advanceTimersByTime(away);
  hearMessage();
  changeAppState(back);
  jest.advanceTimersByTime(10 * MINUTE);
  hearMessage();
  expect(done).toEqual([]);
});

it('whoever leaves is no longer connected, and comes back to a new connection', () => {
  changeAppState('background');
  jest.advanceTimersByTime(MINUTE);
  expect(done).toEqual(['disconnect']);
  done = [];
  for (const state of ['inactive', 'active'] as const) changeAppState(state);
  expect(done).toEqual(['disconnect', 'connect']);
});

it('the first event that reaches a phone without timers is the last, and a return after a sleep connects anew', () => {
  changeAppState('background');
  jest.setSystemTime(Date.now() + 8 * 60 * MINUTE);
  expect(done).toEqual([]);
  hearMessage();
  expect(done).toEqual(['disconnect']);
  done = [];
  changeAppState('active');
  expect(done).toEqual(['disconnect', 'connect']);
});
