import fs from 'node:fs';
import path from 'node:path';
import { chromium } from './chromium.mjs';
import { exportPage } from './exports.mjs';
import { fail, jobs, root, run, tool } from './setup.mjs';

const specsOf = (suite) => [...(suite.specs ?? []), ...(suite.suites ?? []).flatMap(specsOf)];

const place = path.join(root, 'e2e/journeys');

/** The files that the runner will take for these arguments: patterns for the whole path, in any case. */
const chooseFiles = (args) =>
  fs
    .readdirSync(place)
    .filter(
      (name) =>
        args.length === 0 ||
        args.some((arg) => arg.startsWith('-') || new RegExp(arg, 'i').test(path.join(place, name))),
    );

const walksOnPhones = (name) => fs.readFileSync(path.join(place, name), 'utf8').includes('phoneJourney');

/** Walks the journeys through a built page. Everything that they write lands in the given folder. */
export const runJourneys = async ({ folder, args = [] }) => {
  const report = path.join(folder, 'journeys.json');
  const build = (await exportPage()) ?? fail('The page does not build.');
  // Journeys named "kit..." walk through the page that shows what screens are made of.
  const files = chooseFiles(args);
  const kit = files.some((name) => name.startsWith('kit'))
    ? ((await exportPage('kit')) ?? fail('The kit page does not build.'))
    : '';
  const phones = files.some(walksOnPhones)
    ? ((await exportPage('appOrKit', 'phones')) ?? fail('The phone bundles do not build.'))
    : '';
  const { ok } = await run(tool('playwright'), ['test', '--config', 'e2e', `--workers=${jobs}`, ...args], {
    env: {
      // Phones make much that is soon forgotten: with more room for it, less time goes into tidying up.
      NODE_OPTIONS: `${process.env.NODE_OPTIONS ?? ''} --max-semi-space-size=64`,
      CHROMIUM: await chromium(),
      WEB_BUILD: build,
      KIT_BUILD: kit,
      PHONES_BUILD: phones,
      JOURNEYS_FOLDER: path.join(folder, 'journeys'),
      PLAYWRIGHT_JSON_OUTPUT_NAME: report,
    },
  });
  if (!fs.existsSync(report)) return { passed: 0, failed: 1, unsteady: [] };
  const { stats, suites } = JSON.parse(fs.readFileSync(report, 'utf8'));
  const unsteady = suites
    .flatMap(specsOf)
    .filter(({ tests }) => tests.some(({ status }) => status === 'flaky'))
    .map(({ title }) => title);
  const failed = stats.unexpected;
  return { passed: stats.expected + stats.flaky, failed: ok ? failed : Math.max(1, failed), unsteady };
};
