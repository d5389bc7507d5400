import { spawn } from 'node:child_process';
import path from 'node:path';
import { freePort, root, tool } from './setup.mjs';

// What the tools write at every start of the page.
const USUAL_NOISE = /DevTools|warnings: ON|useNativeDriver/;

const children = [];

const endAll = () => {
  for (const child of children) if (child.exitCode === null) child.kill('SIGTERM');
};
process.on('exit', endAll);
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => process.exit(0));

/** Starts a server that lives as long as this process, which ends with it. */
export const serve = (command, args, { env = {}, isWorthShowing = () => true } = {}) => {
  const child = spawn(command, args, {
    cwd: root,
    env: { ...process.env, ...env },
    stdio: ['ignore', 'pipe', 'pipe'],
  });
  children.push(child);
  for (const stream of [child.stdout, child.stderr]) {
    let rest = '';
    stream.setEncoding('utf8').on('data', (text) => {
      const lines = (rest + text).split('\n');
      rest = lines.pop();
      for (const line of lines) if (isWorthShowing(line)) console.log(line);
    });
  }
  child.on('close', (code) => {
    console.error(`This has ended (${code}): ${path.basename(command)} ${args.join(' ')}`);
    process.exit(1);
  });
};

export const answers = async (address) => {
  for (;;) {
    try {
      const answer = await fetch(address);
      if (answer.ok) return await answer.text();
    } catch {
      // Not listening yet.
    }
    await new Promise((resolve) => setTimeout(resolve, 200));
  }
};

/** Serves a page with fast refresh. Answers its address once the page is there. */
export const servePage = async (page, settings = {}) => {
  const port = await freePort(8081);
  const env = Object.fromEntries(Object.entries(settings).map(([key, text]) => [`EXPO_PUBLIC_${key}`, text]));
  const address = `http://localhost:${port}`;
  serve(tool('expo'), ['start', '--port', String(port), '--localhost'], {
    env: { ...env, TALLOWMERE_PAGE: page, EXPO_NO_TELEMETRY: '1', EXPO_NO_DOTENV: '1', EXPO_OFFLINE: '1' },
    isWorthShowing: (line) => /error|warn|failed|unable/i.test(line) && !USUAL_NOISE.test(line),
  });
  const html = await answers(address);
  // The first compile takes a while: it begins now, not when somebody opens the page.
  const script = /<script src="([^"]+)"/.exec(html)?.[1];
  if (script)
    void fetch(new URL(script, address)).then(
      (answer) => answer.arrayBuffer(),
      () => undefined,
    );
  return address;
};
