import fs from 'node:fs';
import path from 'node:path';
import { chromium } from './lib/chromium.mjs';
import { exportPage } from './lib/exports.mjs';
import { runJourneys } from './lib/journeys.mjs';
import { cache, jobs, prepare, root, run, tool } from './lib/setup.mjs';

await Promise.all([prepare(), chromium()]);

const folder = path.join(cache, `test-${process.pid}`);
fs.mkdirSync(folder, { recursive: true });

const total = { passed: 0, failed: 0 };
const unsteady = [];

const step = async (name, work) => {
  const start = Date.now();
  const { passed, failed } = await work();
  total.passed += passed;
  total.failed += failed;
  const seconds = Math.round((Date.now() - start) / 1000);
  console.log(`${failed ? 'FAILED' : 'ok    '}  ${name}: ${passed} passed, ${failed} failed (${seconds} s)`);
};

const single = async (result) => ((await result) ? { passed: 1, failed: 0 } : { passed: 0, failed: 1 });

const readReport = (file) => JSON.parse(fs.readFileSync(file, 'utf8'));

const unit = async () => {
  const report = path.join(folder, 'unit.json');
  const args = [`--maxWorkers=${Math.ceil(jobs / 2)}`, '--json', `--outputFile=${report}`, '--silent'];
  const { ok, output } = await run(tool('jest'), args, { quiet: 'always' });
  if (!fs.existsSync(report)) {
    console.error(output);
    return { passed: 0, failed: 1 };
  }
  const { numPassedTests, numFailedTests, numRuntimeErrorTestSuites, testResults } = readReport(report);
  for (const { name, status, message } of testResults) {
    if (status === 'failed') console.error(`\n${path.relative(root, name)}\n${message}`);
  }
  const failed = numFailedTests + numRuntimeErrorTestSuites;
  return { passed: numPassedTests, failed: ok ? failed : Math.max(1, failed) };
};

const succeeds = (command, args) => single(run(tool(command), args, { quiet: true }).then(({ ok }) => ok));

const check = async () => {
  await step('types', () => succeeds('tsc', ['--noEmit']));
  await step('lint', () => succeeds('biome', ['check']));
  await step('unit tests', unit);
};

/** Answers whether all that journeys walk through is there. */
const build = async () => {
  const builds = [];
  for (const [name, ...args] of [
    ['web build', 'app'],
    ['kit build', 'kit'],
    ['phone bundles', 'appOrKit', 'phones'],
  ]) {
    await step(name, () => {
      builds.push(exportPage(...args));
      return single(builds.at(-1));
    });
  }
  return (await Promise.all(builds)).every(Boolean);
};

// Side by side: each of the two leaves processors idle for long.
const [isBuilt] = await Promise.all([build(), check()]);
if (isBuilt) {
  await step('journeys', async () => {
    const journeys = await runJourneys({ folder });
    unsteady.push(...journeys.unsteady);
    return journeys;
  });
}

for (const title of unsteady) console.log(`UNSTEADY, did not pass the first time: ${title}`);
if (total.failed === 0) fs.rmSync(folder, { recursive: true, force: true });
else console.log(`Traces and pictures of failed journeys: ${path.relative('.', folder)}`);
console.log(`${total.passed} passed, ${total.failed} failed`);
process.exit(total.failed === 0 ? 0 : 1);
