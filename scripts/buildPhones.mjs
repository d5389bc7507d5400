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
      'NSSelectorFromString("observe")',
    ],
    'Info.plist': ['UIApplicationSceneManifest'],
    'en.lproj/InfoPlist.strings': ['NSPhotoLibraryUsageDescription'],
    'ja.lproj/InfoPlist.strings': ['NSPhotoLibraryUsageDescription'],
  },
};
/** What is there with the key files of the push service, and only with them. */
const EXPECTED_WITH_KEYS = {
  android: { 'app/build.gradle': ["apply plugin: 'com.google.gms.google-services'"] },
  ios: { 'AppDelegate.swift': ['FirebaseApp.configure()'] },
};
const ENGINES = { linux: 'linux64-bin', darwin: 'osx-bin', win32: 'win64-bin' };

const readFileNamed = (place, name) => {
  const found = fs.readdirSync(place, { recursive: true }).find((file) => `/${file}`.endsWith(`/${name}`));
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

const findTexts = (platform, expected) =>
  Object.entries(expected[platform]).flatMap(([name, texts]) => {
    const file = readFileNamed(path.join(root, platform), name);
    return texts.map((text) => ({ name: `${text} in ${name}`, isThere: file.includes(text) }));
  });

/** The crash reporter's build step ends a build without key files. */
const findCrashStep = async (platform) => {
  if (platform !== 'ios') return [];
  const args = ['react-native-config', '--json', '--platform', platform];
  const { output } = await run(tool('expo-modules-autolinking'), args, { quiet: 'always' });
  return [{ name: 'the crash reporter’s build step', isThere: output.includes('Crashlytics Configuration') }];
};

/** What is wrong with the generated project. */
const generateProject = (platform, hasKeys) =>
  withLock('prebuild', async () => {
    const args = ['prebuild', '--no-install', '--clean', '--platform', platform];
    const env = { EXPO_NO_TELEMETRY: '1', EXPO_NO_DOTENV: '1', CI: '1', ...(hasKeys && writeKeyFiles()) };
    const { ok } = await run(tool('expo'), args, { quiet: true, env });
    if (!ok) return ['it was not generated'];
    const ofKeys = [...findTexts(platform, EXPECTED_WITH_KEYS), ...(await findCrashStep(platform))];
    return [
      ...findTexts(platform, EXPECTED).filter(({ isThere }) => !isThere),
      ...ofKeys.filter(({ isThere }) => isThere !== hasKeys),
    ].map(({ name, isThere }) => `${isThere ? 'has' : 'lacks'} ${name}`);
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
  for (const hasKeys of [false, true]) {
    const name = `${platform} project ${hasKeys ? 'with' : 'without'} key files`;
    const faults = await generateProject(platform, hasKeys);
    if (faults.length > 0) fail(`FAILED  ${name}: ${faults.join(', ')}`);
    console.log(`ok      ${name}`);
  }
  // A developer's next build would take it, with key files that open nothing.
  fs.rmSync(path.join(root, platform), { recursive: true });
}
