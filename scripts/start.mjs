import { answers, serve, servePage } from './lib/devServer.mjs';
import { prepare } from './lib/prepare.mjs';
import { freePort } from './lib/setup.mjs';

await prepare();

const port = await freePort(8700);
const service = `http://localhost:${port}`;
serve(process.execPath, ['--import', 'tsx', 'service/main.ts', '--port', String(port)], {
  isWorthShowing: (line) => !line.includes(service),
});
const { pusherKey, account } = JSON.parse(await answers(`${service}/control/about`));
const page = await servePage('app', { BASE_DOMAIN: `localhost:${port}`, PUSHER_KEY: pusherKey });

console.log(`
  Open      ${page}
  Sign in   ${account.mail}
  Password  ${account.pass}

  The service stands in at ${service}; what you change there is gone when it ends.
  End both with Ctrl+C.
`);
