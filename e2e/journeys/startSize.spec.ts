import { expect } from '@playwright/test';
import { measureFirstScript } from '../firstScript';
import { onAndroid } from '../phoneJourney';
import { test } from '../worker';

// One import too many is enough to pass these. What an opened conversation or the composer needs belongs behind
// `lazyPage`, or into the function that uses it.

test('a browser loads at most 0.8 MB before the first page stands', () => {
  const size = measureFirstScript(process.env.WEB_BUILD ?? '');
  expect(size).toBeGreaterThan(100_000);
  expect(size).toBeLessThanOrEqual(800_000);
});

onAndroid('the sign-in page stands on at most 1,100 modules', async (phone) => {
  await phone.open();
  await phone.expectSignedOut();
  expect(phone.modulesRun).toBeGreaterThan(100);
  expect(phone.modulesRun).toBeLessThanOrEqual(1_100);
});
