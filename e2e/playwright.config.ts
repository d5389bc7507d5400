import { defineConfig } from '@playwright/test';

/**
 * What the runner switches off itself, for the last list counts alone, pages that belong to an address bar, and the reading
 * of scripts while they arrive: each journey would pay for it anew, though the tab still knows them compiled.
 */
const UNUSED_FEATURES = [
  'AimEnabled',
  'AvoidUnnecessaryBeforeUnloadCheckSync',
  'HttpsFirstBalancedModeAutoEnable',
  'HttpsUpgrades',
  'LensOverlay',
  'MediaRouter',
  'NetworkTimeServiceQuerying',
  'OptimizationHints',
  'PaintHolding',
  'PreconnectToSearch',
  'ScriptStreaming',
  'ThirdPartyStoragePartitioning',
  'WebUIOmniboxAimPopup',
  'WebUIOmniboxPopup',
];

// Started by `npm run e2e`, which names the browser, the built page and a folder of its own for what is written.
export default defineConfig({
  testDir: 'journeys',
  outputDir: process.env.JOURNEYS_FOLDER,
  fullyParallel: true,
  forbidOnly: process.env.CI !== undefined,
  // A journey that does not pass the first time is reported as unsteady.
  retries: 2,
  timeout: 180_000,
  // Nobody waits longer for it on a machine that is not busy with other things.
  expect: { timeout: 30_000 },
  reporter: [['list'], ['json']],
  use: {
    // A tap that finds nothing ends its journey, not the time of all.
    actionTimeout: 30_000,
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
      args: [
        '--disable-quic',
        `--disable-features=${UNUSED_FEATURES}`,
        // No page lives long enough to win back the time that optimising its code takes.
        '--js-flags=--no-maglev --no-turbofan',
      ],
    },
  },
});
