import { chromium } from './lib/chromium.mjs';
import { exportPage } from './lib/exports.mjs';
import { fail, prepare, run } from './lib/setup.mjs';

await prepare();
const builds = {};
for (const platform of ['web', 'android', 'ios']) {
  builds[platform] = (await exportPage('app', platform)) ?? fail(`The ${platform} bundle does not build.`);
}
const kit = (await exportPage('kit')) ?? fail('The kit page does not build.');
const empty = (await exportPage('empty')) ?? fail('The empty page does not build.');
const { ok } = await run(process.execPath, ['--import', 'tsx', 'e2e/bench/bench.ts'], {
  // As members run it: without the checks of development.
  env: {
    NODE_ENV: 'production',
    CHROMIUM: await chromium(),
    BUILDS: JSON.stringify(builds),
    KIT_BUILD: kit,
    EMPTY_BUILD: empty,
  },
});
process.exit(ok ? 0 : 1);
