import { defineConfig } from '@playwright/test';

// Started by `npm run e2e`, which names the browser, the built page and a folder of its own for what is written.
export default defineConfig({
  testDir: 'journeys',
  outputDir: process.env.JOURNEYS_FOLDER,
  fullyParallel: true,
  forbidOnly: process.env.CI !== undefined,
  // A journey that does not pass the first time is reported as unsteady.
  retries: 2,
  timeout: 60_000,
  expect: { timeout: 10_000 },
  reporter: [['list'], ['json']],
  use: {
    // The journeys of a worker share one tab, which forgets everything in between: in a new one, the browser takes
    // seconds to read the app. What a journey sets by the browser's developer tools, it takes back itself.
    reuseContext: true,
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    locale: 'en-GB',
    timezoneId: 'Europe/London',
    screenshot: 'only-on-failure',
    trace: 'on-first-retry',
    launchOptions: {
      executablePath: process.env.CHROMIUM,
      args: ['--disable-quic', '--disable-sync', '--disable-component-update'],
    },
  },
});
