// Bundles the app for phones and generates both native projects, so that what only phones use cannot rot.
import fs from 'node:fs';
import path from 'node:path';
import { cache, fail, jobs, prepare, root, run, tool } from './lib/setup.mjs';

await prepare();

const env = { EXPO_NO_TELEMETRY: '1', EXPO_OFFLINE: '1', CI: '1' };
const folder = path.join(cache, `phones-${process.pid}`);

const step = async (name, args) => {
  const start = Date.now();
  const { ok } = await run(tool('expo'), args, { quiet: true, env });
  console.log(`${ok ? 'ok    ' : 'FAILED'}  ${name} (${Math.round((Date.now() - start) / 1000)} s)`);
  if (!ok) fail(`${name}: see above.`);
};

const rootNames = {
  android: [/getMainComponentName\(\): String = "(.*)"/, 'MainActivity.kt'],
  ios: [/withModuleName: "(.*)"/, 'AppDelegate.swift'],
};

const find = (place, name) =>
  fs
    .readdirSync(place, { recursive: true })
    .map((file) => path.join(place, file))
    .find((file) => path.basename(file) === name);

for (const platform of ['android', 'ios']) {
  const output = path.join(folder, platform);
  await step(`${platform} bundle`, [
    'export',
    '-p',
    platform,
    '--output-dir',
    output,
    '--max-workers',
    `${jobs}`,
  ]);
  await step(`${platform} project`, ['prebuild', '--no-install', '--clean', '--platform', platform]);
  const [pattern, file] = rootNames[platform];
  const name = pattern.exec(fs.readFileSync(find(path.join(root, platform), file), 'utf8'))?.[1];
  if (name !== 'Mobile') fail(`The ${platform} project starts the component "${name}" instead of "Mobile".`);
}

fs.rmSync(folder, { recursive: true, force: true });
