import { chromium } from './lib/chromium.mjs';
import { exportPage } from './lib/exports.mjs';
import { prepare } from './lib/prepare.mjs';
import { fail, run } from './lib/setup.mjs';

await prepare();
const parts = process.argv.slice(2);
const isMeasured = (part) => parts.length === 0 || parts.includes(part);
const build = async (page, target) =>
  (await exportPage(page, target)) ?? fail(`The page "${page}" does not build for ${target ?? 'web'}.`);

const builds = {};
for (const platform of isMeasured('sizes') ? ['web', 'android', 'ios'] : ['web']) {
  builds[platform] = await build('app', platform);
}
const { ok } = await run(process.execPath, ['--import', 'tsx', 'e2e/bench/bench.ts', ...parts], {
  // As members run it: without the checks of development.
  env: {
    NODE_ENV: 'production',
    CHROMIUM: await chromium(),
    BUILDS: JSON.stringify(builds),
    KIT_BUILD: isMeasured('lists') ? await build('kit') : '',
    EMPTY_BUILD: isMeasured('starts') ? await build('empty') : '',
  },
});
process.exit(ok ? 0 : 1);
