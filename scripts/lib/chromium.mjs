import { execFileSync } from 'node:child_process';
import fs from 'node:fs';
import path from 'node:path';
import { fail, run } from './setup.mjs';

// The first has no windows: it does the same with a third less work.
const NAMES = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
];
const MAC_PATHS = [
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
];

const find = () => {
  const folders = (process.env.PATH ?? '').split(path.delimiter);
  const places = [...folders.flatMap((folder) => NAMES.map((name) => path.join(folder, name))), ...MAC_PATHS];
  return places.find((place) => fs.existsSync(place));
};

const canInstall = () => {
  if (process.getuid?.() !== 0) return false;
  try {
    execFileSync('apt-get', ['--version'], { stdio: 'ignore' });
    return true;
  } catch {
    return false;
  }
};

/** The browser for the journeys: the setting CHROMIUM, the path, or Debian's package. */
export const chromium = async () => {
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  const found = find();
  if (found) return found;
  if (canInstall()) {
    console.log('Installing Chromium ...');
    const env = { DEBIAN_FRONTEND: 'noninteractive' };
    await run('apt-get', ['update', '-q'], { quiet: true, env });
    // Japanese texts and emoji need fonts, or every screenshot shows empty boxes.
    const fonts = ['fonts-noto-cjk', 'fonts-noto-color-emoji'];
    const install = (...packages) =>
      run('apt-get', ['install', '-qy', '--no-install-recommends', ...packages], { quiet: true, env });
    // The first is not everywhere.
    const { ok } = await install('chromium-headless-shell', ...fonts);
    if (!ok) await install('chromium', ...fonts);
  }
  return find() ?? fail('Chromium is missing: install it, or name its path in the setting CHROMIUM.');
};
