import { exportPage } from './lib/exports.mjs';
import { fail, prepare } from './lib/setup.mjs';

await prepare();
const folder = await exportPage(process.argv[2]);
if (folder) console.log(folder);
else fail('The page does not build.');
