import { exportPage } from './lib/exports.mjs';
import { prepare } from './lib/prepare.mjs';
import { fail } from './lib/setup.mjs';

await prepare();
const folder = await exportPage(process.argv[2]);
if (folder) console.log(folder);
else fail('The page does not build.');
