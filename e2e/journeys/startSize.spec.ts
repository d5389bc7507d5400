import { expect, test } from '@playwright/test';
import { measureFirstScript } from '../firstScript';

// One import too many is enough to pass it. What an opened conversation or the composer needs belongs behind
// `lazyPage`, or into the function that uses it.

test('a browser loads at most 0.8 MB before the first page stands', () => {
  const size = measureFirstScript(process.env.WEB_BUILD ?? '');
  expect(size).toBeGreaterThan(100_000);
  expect(size).toBeLessThanOrEqual(800_000);
});
