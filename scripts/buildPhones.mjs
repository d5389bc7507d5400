// Compiles the app for the phones' engine and generates both native projects, so that what only phones use cannot rot.
import fs from 'node:fs';
import path from 'node:path';
import { exportPage } from './lib/exports.mjs';
import { prepare } from './lib/prepare.mjs';
import { cache, fail, root, run, tool, withLock } from './lib/setup.mjs';

await prepare();

const ROOT_NAMES = {
  android: ['MainActivity.kt', /getMainComponentName\(\): String = "(.*)"/],
  ios: ['AppDelegate.swift', /reactNativeFactoryModuleName: String { "(.*)" }/],
};
const ENGINES = { linux: 'linux64-bin', darwin: 'osx-bin', win32: 'win64-bin' };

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

const compile = async (build, platform) => {
  const folder = path.join(build, '_expo/static/js', platform);
  const bundle = path.join(folder, fs.readdirSync(folder)[0]);
  const compiler = path.join(
    root,
    'node_modules/hermes-compiler/hermesc',
    ENGINES[process.platform],
    'hermesc',
  );
  const result = path.join(cache, `${platform}-${process.pid}.hbc`);
  const { ok } = await run(compiler, ['-w', '-emit-binary', '-out', result, bundle], { quiet: true });
  fs.rmSync(result, { force: true });
  return ok;
};

const build = (await exportPage('appOrKit', 'phones')) ?? fail('FAILED  phone bundles');
for (const platform of ['android', 'ios']) {
  if (!(await compile(build, platform))) fail(`FAILED  ${platform} bytecode`);
  console.log(`ok      ${platform} bytecode`);
  const name = await generateProject(platform);
  if (name !== 'Mobile') fail(`FAILED  ${platform} project: it starts "${name}" in place of "Mobile"`);
  console.log(`ok      ${platform} project`);
}
