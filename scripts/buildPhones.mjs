// Bundles the app for phones and generates both native projects, so that what only phones use cannot rot.
import fs from 'node:fs';
import path from 'node:path';
import { exportPage } from './lib/exports.mjs';
import { fail, prepare, root, run, tool, withLock } from './lib/setup.mjs';

await prepare();

const ROOT_NAMES = {
  android: ['MainActivity.kt', /getMainComponentName\(\): String = "(.*)"/],
  ios: ['AppDelegate.swift', /withModuleName: "(.*)"/],
};

const readFileNamed = (place, name) => {
  const found = fs.readdirSync(place, { recursive: true }).find((file) => path.basename(file) === name);
  return found ? fs.readFileSync(path.join(place, found), 'utf8') : '';
};

/** The name by which the generated project starts the app. */
const generateProject = (platform) =>
  withLock('prebuild', async () => {
    const args = ['prebuild', '--no-install', '--clean', '--platform', platform];
    const { ok } = await run(tool('expo'), args, { quiet: true, env: { EXPO_NO_TELEMETRY: '1', CI: '1' } });
    const [file, pattern] = ROOT_NAMES[platform];
    return ok ? pattern.exec(readFileNamed(path.join(root, platform), file))?.[1] : undefined;
  });

for (const platform of ['android', 'ios']) {
  if (!(await exportPage('app', platform))) fail(`FAILED  ${platform} bundle`);
  console.log(`ok      ${platform} bundle`);
  const name = await generateProject(platform);
  if (name !== 'Mobile') fail(`FAILED  ${platform} project: it starts "${name}" in place of "Mobile"`);
  console.log(`ok      ${platform} project`);
}
