import { fail, prepare } from './lib/setup.mjs';
import { buildWeb } from './lib/webBuild.mjs';

await prepare();
const folder = await buildWeb(process.argv[2]);
if (folder) console.log(folder);
else fail('The page does not build.');
