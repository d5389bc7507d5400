import fs from 'node:fs';
import path from 'node:path';
import { chromium } from './lib/chromium.mjs';
import { exportPage } from './lib/exports.mjs';
import { runJourneys } from './lib/journeys.mjs';
import { prepare } from './lib/prepare.mjs';
import { cache, jobs, root, run, tool } from './lib/setup.mjs';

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
  // A third of the workers: the journeys take longer, and would end with idle processors.
  const args = [`--maxWorkers=${Math.ceil(jobs / 3)}`, '--json', `--outputFile=${report}`, '--silent'];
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

const check = () =>
  Promise.all([
    step('types', () => succeeds('tsc', ['--noEmit'])),
    step('lint', () => succeeds('biome', ['check'])),
    step('unit tests', unit),
  ]);

const build = async (name, ...args) => {
  let folder;
  await step(name, async () => {
    folder = await exportPage(...args);
    return single(folder);
  });
  return folder !== undefined;
};

// All side by side: each of them alone leaves processors idle for long. The kit uses what was compiled for the app.
const checks = check();
const builds = await Promise.all([
  build('web build', 'app').then(async (isBuilt) => (await build('kit build', 'kit')) && isBuilt),
  build('phone bundles', 'appOrKit', 'phones'),
]);
if (builds.every(Boolean)) {
  await step('journeys', async () => {
    const journeys = await runJourneys({ folder });
    unsteady.push(...journeys.unsteady);
    return journeys;
  });
}
await checks;

for (const title of unsteady) console.log(`UNSTEADY, did not pass the first time: ${title}`);
if (total.failed === 0) fs.rmSync(folder, { recursive: true, force: true });
else console.log(`Traces and pictures of failed journeys: ${path.relative('.', folder)}`);
console.log(`${total.passed} passed, ${total.failed} failed`);
process.exit(total.failed === 0 ? 0 : 1);
