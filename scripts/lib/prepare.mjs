// Nothing here needs an installed package: it runs on a fresh clone.
import fs from 'node:fs';
import path from 'node:path';
import { cache, fail, root, run, withLock } from './setup.mjs';

const OLDEST_NODE = [20, 19];

const checkNode = () => {
  const [major, minor] = process.versions.node.split('.').map(Number);
  if (major > OLDEST_NODE[0] || (major === OLDEST_NODE[0] && minor >= OLDEST_NODE[1])) return;
  fail(`Node.js ${OLDEST_NODE.join('.')} or newer is needed; this is ${process.versions.node}.`);
};

const readJson = (file) => {
  try {
    return JSON.parse(fs.readFileSync(path.join(root, file), 'utf8'));
  } catch {
    return undefined;
  }
};

/** Whether node_modules holds every package of the lock file, in its version. */
const isInstalled = () => {
  const wanted = readJson('package-lock.json')?.packages ?? {};
  const found = readJson('node_modules/.package-lock.json')?.packages;
  return (
    found !== undefined &&
    Object.entries(wanted).every(
      ([place, { version, optional, devOptional }]) =>
        place === '' || optional || devOptional || found[place]?.version === version,
    )
  );
};

const npm = async (...args) => (await run('npm', [...args, '--no-audit', '--no-fund'], { quiet: true })).ok;

/**
 * The lock file names no registry. Left with that, npm reads the history of each of a thousand packages to learn where
 * the package lies, which takes longer than all the rest. Registries keep them at the same places, so a copy of the
 * lock file says them.
 */
const installFresh = async () => {
  const { output } = await run('npm', ['config', 'get', 'registry'], { quiet: 'always' });
  const registry = /^https?:\S+?(?=\/?$)/m.exec(output)?.[0];
  const lock = readJson('package-lock.json');
  if (!registry || !lock) return false;
  for (const [place, entry] of Object.entries(lock.packages)) {
    if (!entry.integrity) continue;
    const name = entry.name ?? place.split('node_modules/').at(-1);
    entry.resolved ??= `${registry}/${name}/-/${name.split('/').at(-1)}-${entry.version}.tgz`;
  }
  const folder = path.join(cache, 'install');
  fs.rmSync(folder, { recursive: true, force: true });
  fs.mkdirSync(folder);
  for (const name of ['package.json', '.npmrc'])
    fs.copyFileSync(path.join(root, name), path.join(folder, name));
  fs.writeFileSync(path.join(folder, 'package-lock.json'), JSON.stringify(lock));
  const isDone = await npm('ci', '--prefix', folder);
  // Only a whole one gets its name.
  if (isDone) fs.renameSync(path.join(folder, 'node_modules'), path.join(root, 'node_modules'));
  fs.rmSync(folder, { recursive: true, force: true });
  return isDone;
};

/** Checks Node.js and installs what is missing. */
export const prepare = async () => {
  checkNode();
  if (isInstalled()) return;
  await withLock('install', async () => {
    if (isInstalled()) return;
    console.log('Installing packages ...');
    // An existing folder is brought up to date in place: others may be running from it.
    const isFresh = !fs.existsSync(path.join(root, 'node_modules'));
    const isDone = isFresh ? (await installFresh()) || (await npm('ci')) : await npm('install');
    if (!isDone) fail('The packages could not be installed.');
  });
};
