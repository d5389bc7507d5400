// Compiles the app for the phones' engine and generates both native projects, so that what only phones use cannot rot.
import fs from 'node:fs';
import path from 'node:path';
import { exportPage } from './lib/exports.mjs';
import { prepare } from './lib/prepare.mjs';
import { cache, fail, root, run, tool, withLock } from './lib/setup.mjs';

await prepare();

/** What the templates and plugins of later versions could leave out without a word. */
const EXPECTED = {
  android: {
    'MainActivity.kt': ['getMainComponentName(): String = "Mobile"'],
    'main/AndroidManifest.xml': ['fontScale|density|locale', 'android:allowBackup="false"'],
  },
  ios: {
    'AppDelegate.swift': [
      'reactNativeFactoryModuleName: String { "Mobile" }',
      'FirebaseApp.configure()',
      'NSSelectorFromString("observe")',
    ],
    'Info.plist': ['UIApplicationSceneManifest'],
  },
};
const ENGINES = { linux: 'linux64-bin', darwin: 'osx-bin', win32: 'win64-bin' };

const readFileNamed = (place, name) => {
  const found = fs.readdirSync(place, { recursive: true }).find((file) => file.endsWith(`/${name}`));
  return found ? fs.readFileSync(path.join(place, found), 'utf8') : '';
};

/** Stand in for the files of the push service, which bring plugins of their own. */
const writeKeyFiles = () => {
  const files = {
    GOOGLE_SERVICES_JSON: ['google-services.json', '{}'],
    GOOGLE_SERVICE_INFO_PLIST: ['GoogleService-Info.plist', '<plist version="1.0"><dict/></plist>'],
  };
  return Object.fromEntries(
    Object.entries(files).map(([setting, [name, text]]) => {
      const file = path.join(cache, name);
      fs.writeFileSync(file, text);
      return [setting, file];
    }),
  );
};

/** What the generated project lacks. */
const generateProject = (platform) =>
  withLock('prebuild', async () => {
    const args = ['prebuild', '--no-install', '--clean', '--platform', platform];
    const env = { EXPO_NO_TELEMETRY: '1', CI: '1', ...writeKeyFiles() };
    const { ok } = await run(tool('expo'), args, { quiet: true, env });
    if (!ok) return ['everything'];
    return Object.entries(EXPECTED[platform]).flatMap(([name, texts]) => {
      const file = readFileNamed(path.join(root, platform), name);
      return texts.filter((text) => !file.includes(text)).map((text) => `${text} in ${name}`);
    });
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
  const lacks = await generateProject(platform);
  if (lacks.length > 0) fail(`FAILED  ${platform} project lacks ${lacks.join(', ')}`);
  console.log(`ok      ${platform} project`);
}
