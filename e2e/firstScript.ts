import fs from 'node:fs';
import path from 'node:path';
import { gzipSync } from 'node:zlib';

/** Compressed bytes of what a browser loads before a built page can stand. */
export const measureFirstScript = (build: string) => {
  const html = fs.readFileSync(path.join(build, 'index.html'), 'utf8');
  const scripts = [...html.matchAll(/<script[^>]+src="([^"]+)"/g)].map(([, src]) => path.join(build, src!));
  return scripts.reduce((sum, script) => sum + gzipSync(fs.readFileSync(script)).length, 0);
};
