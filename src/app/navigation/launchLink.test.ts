const mockSystem = jest.fn();
jest.mock('@/platform/links', () => ({ getLaunchUrl: () => mockSystem() }));

const POST = 'tallowmere://s1/posts/p1';
const SIGN_IN = 'tallowmere://magic_login?user=u&hash=h';
const HOUR = 3_600_000;

it.each([
  ['the text size has changed', POST, 0, POST, null],
  ['another link was tapped', POST, 0, 'tallowmere://s1/posts/p2', 'tallowmere://s1/posts/p2'],
  ['the same link was tapped again', POST, HOUR, POST, POST],
  ['a sign-in link works once', SIGN_IN, HOUR, SIGN_IN, null],
  ['the app was opened by its icon', POST, HOUR, null, null],
])('tells a new window what opened it: %s', async (_why, first, pause, second, expected) => {
  jest.resetModules();
  jest.useFakeTimers();
  mockSystem.mockResolvedValueOnce(first);
  const { launchLink }: typeof import('./launchLink') = require('./launchLink');
  expect(await launchLink.read()).toBe(first);

  mockSystem.mockReturnValueOnce(new Promise((resolve) => setTimeout(() => resolve(second), pause)));
  launchLink.startAnew();
  jest.advanceTimersByTime(pause);
  const read = launchLink.read();
  jest.advanceTimersByTime(0);
  expect(await read).toBe(expected);
  jest.useRealTimers();
});
