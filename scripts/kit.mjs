// Shows what screens are made of, with fast refresh: src/ui/kitPage exports it under the name `App`.
import { servePage } from './lib/devServer.mjs';
import { prepare } from './lib/prepare.mjs';

await prepare();
console.log(`The kit page: ${await servePage('kit')}`);
