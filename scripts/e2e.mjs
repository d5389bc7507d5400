// npm run e2e                       every journey
// npm run e2e -- signIn -g "sign"   those of one file, or with a title
import fs from 'node:fs';
import path from 'node:path';
import { runJourneys } from './lib/journeys.mjs';
import { prepare } from './lib/prepare.mjs';
import { cache } from './lib/setup.mjs';

await prepare();
const folder = path.join(cache, `e2e-${process.pid}`);
fs.mkdirSync(folder, { recursive: true });
const { failed, unsteady } = await runJourneys({ folder, args: process.argv.slice(2) });
for (const title of unsteady) console.log(`UNSTEADY, passed only the second time: ${title}`);
if (failed === 0) fs.rmSync(folder, { recursive: true, force: true });
process.exit(failed === 0 ? 0 : 1);
