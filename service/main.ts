/*
 * Starts the service on the port given with `--port`, or on 8700.
 */
import { parseArgs } from 'node:util';
import { startService } from './server';

const { values } = parseArgs({ options: { port: { type: 'string', default: '8700' } } });
startService(Number(values.port)).then(({ port }) =>
  console.log(`The stand-in service answers at http://localhost:${port}`),
);
