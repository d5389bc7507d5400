import { createHash } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';
import { cache, jobs, root, run, tool, withLock } from './setup.mjs';

const SOURCES = [
  'index.ts',
  'app.config.ts',
  'babel.config.js',
  'metro.config.js',
  'scripts/metroTransform.js',
  'plugins',
  'package-lock.json',
  'src',
  'assets',
];
const builds = path.join(cache, 'builds');
const KEPT = 6;

const hashSources = () => {
  const hash = createHash('sha256');
  const add = (place) => {
    const full = path.join(root, place);
    if (!fs.existsSync(full)) return;
    if (fs.statSync(full).isDirectory()) {
      for (const name of fs.readdirSync(full).sort()) add(path.join(place, name));
    } else if (!/\.test\.tsx?$/.test(place)) {
      hash.update(place).update('\0').update(fs.readFileSync(full)).update('\0');
    }
  };
  for (const place of SOURCES) add(place);
  return hash.digest('hex').slice(0, 16);
};

const removeOld = () => {
  // Builds for another target come and go meanwhile.
  const timeOf = (folder) => fs.statSync(folder, { throwIfNoEntry: false })?.mtimeMs ?? 0;
  const byAge = fs
    .readdirSync(builds)
    .map((name) => path.join(builds, name))
    .sort((a, b) => timeOf(b) - timeOf(a));
  const hourAgo = Date.now() - 3_600_000; // a younger one may still be served by somebody's tests
  for (const folder of byAge.slice(KEPT)) {
    if (timeOf(folder) < hourAgo) fs.rmSync(folder, { recursive: true, force: true });
  }
};

const TARGETS = {
  web: ['--platform', 'web'],
  // As members get them: `npm run bench` measures these.
  android: ['--platform', 'android'],
  ios: ['--platform', 'ios'],
  // As plain JavaScript: that is how journeys run it. `scripts/buildPhones.mjs` compiles it for the phones' engine.
  phones: ['--platform', 'android', '--platform', 'ios', '--no-bytecode', '--no-minify'],
};

/**
 * Builds a page ("app", "kit", "empty" or "appOrKit") for a target, such as "web" or both "phones" at once. Answers the folder, or nothing when it does
 * not build. A build is used again while the sources have not changed.
 */
export const exportPage = (page = 'app', target = 'web') =>
  withLock(`build for ${target}`, async () => {
    fs.mkdirSync(builds, { recursive: true });
    const before = hashSources();
    const folder = path.join(builds, `${target}-${page}-${before}`);
    if (fs.existsSync(folder)) {
      fs.utimesSync(folder, new Date(), new Date());
      return folder;
    }
    const fresh = `${folder}.${process.pid}`;
    const args = ['export', ...TARGETS[target], '--output-dir', fresh, '--max-workers', String(jobs)];
    const { ok } = await run(tool('expo'), args, {
      quiet: true,
      env: { TALLOWMERE_PAGE: page, EXPO_NO_TELEMETRY: '1', EXPO_NO_DOTENV: '1', EXPO_OFFLINE: '1', CI: '1' },
    });
    if (!ok) {
      fs.rmSync(fresh, { recursive: true, force: true });
      return undefined;
    }
    removeOld();
    // Sources that changed meanwhile: this build serves this run only.
    if (hashSources() !== before) return fresh;
    fs.renameSync(fresh, folder);
    return folder;
  });
