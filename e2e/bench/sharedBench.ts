import { execFileSync } from 'node:child_process';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { buildSync } from 'esbuild';
import { median } from './median';

type Row = (name: string, value: string, more?: string) => void;

const RUNS = 15;
const root = path.resolve(__dirname, '../..');
const filesOf = (folder: string) =>
  fs
    .readdirSync(path.join(root, folder))
    .filter((file) => /\.ts$/.test(file) && !/\.test\.ts$/.test(file))
    .map((file) => `import './${path.posix.join(folder, file)}';`);

/**
 * Milliseconds for running the modules of a folder, each time in a new process. What they use of packages that
 * the start needs in any case is there already.
 */
const measureLoading = (folder: string, place: string) => {
  const script = path.join(place, `${path.basename(folder)}.js`);
  buildSync({
    stdin: { contents: filesOf(folder).join('\n'), resolveDir: root },
    outfile: script,
    bundle: true,
    platform: 'node',
    alias: { '@': path.join(root, 'src') },
    external: ['rxjs', 'dayjs', 'dayjs/*'],
    logLevel: 'error',
  });
  const code = `
    const load = require('node:module').createRequire(${JSON.stringify(path.join(root, 'index.js'))});
    load('rxjs'); load('dayjs');
    const start = performance.now();
    require(${JSON.stringify(script)});
    console.log(performance.now() - start);`;
  const env = { ...process.env, NODE_PATH: path.join(root, 'node_modules') };
  return median(
    Array.from({ length: RUNS }, () => Number(execFileSync(process.execPath, ['-e', code], { env }))),
  );
};

/** What the start of the app pays for the domain's words and rules. */
export const measureShared = (row: Row) => {
  const place = fs.mkdtempSync(path.join(os.tmpdir(), 'tallowmere-bench-'));
  try {
    for (const folder of ['src/shared/constants', 'src/shared/utils']) {
      row(`running all of ${folder}`, `${measureLoading(folder, place).toFixed(1)} ms`);
    }
  } finally {
    fs.rmSync(place, { recursive: true, force: true });
  }
};
