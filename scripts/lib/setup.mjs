// Nothing here needs an installed package: it runs on a fresh clone.
import { spawn } from 'node:child_process';
import dgram from 'node:dgram';
import fs from 'node:fs';
import net from 'node:net';
import os from 'node:os';
import path from 'node:path';
import { fileURLToPath } from 'node:url';

export const root = path.resolve(path.dirname(fileURLToPath(import.meta.url)), '../..');
export const cache = path.join(root, '.cache');

/** For a worker of the journeys with its browser, and the unit tests that go on beside it. */
const WORKER_MEMORY = 2e9;
// A Mac calls memory used that it would give away at once.
const freeMemory = () => (process.platform === 'darwin' ? os.totalmem() / 2 : process.availableMemory());
const countWorkers = () => Math.min(os.availableParallelism(), freeMemory() / WORKER_MEMORY);
export const jobs = Math.max(1, Math.floor(Number(process.env.JOBS) || countWorkers()));

export const fail = (message) => {
  console.error(message);
  process.exit(1);
};

/** Runs a command to its end. With `quiet`, its output is shown only when it fails, or ("always") never. */
export const run = (command, args, { env = {}, quiet = false } = {}) =>
  new Promise((resolve) => {
    const child = spawn(command, args, {
      cwd: root,
      env: { ...process.env, ...env },
      stdio: ['ignore', quiet ? 'pipe' : 'inherit', quiet ? 'pipe' : 'inherit'],
    });
    let output = '';
    const keep = (text) => {
      output += text;
    };
    child.stdout?.setEncoding('utf8').on('data', keep);
    child.stderr?.setEncoding('utf8').on('data', keep);
    child.on('error', (error) => resolve({ ok: false, output: error.message }));
    child.on('close', (code) => {
      if (quiet === true && code !== 0) process.stderr.write(output);
      resolve({ ok: code === 0, output });
    });
  });

/** The command of an installed package, run by this very Node.js. */
export const tool = (name) => path.join(root, 'node_modules', '.bin', name);

const isRunning = (pid) => {
  try {
    process.kill(pid, 0);
    return true;
  } catch (error) {
    return error.code === 'EPERM';
  }
};

/** One process of this work tree at a time; a lock that a killed process left behind does not count. */
export const withLock = async (name, work) => {
  fs.mkdirSync(cache, { recursive: true });
  const file = path.join(cache, `${name}.lock`);
  for (let told = false; ; ) {
    try {
      fs.writeFileSync(file, String(process.pid), { flag: 'wx' });
      break;
    } catch (error) {
      if (error.code !== 'EEXIST') throw error;
    }
    let owner = '';
    try {
      owner = fs.readFileSync(file, 'utf8');
    } catch {
      continue;
    }
    if (owner !== '' && !isRunning(Number(owner))) {
      fs.rmSync(file, { force: true });
      continue;
    }
    if (!told) console.log(`Waiting for another run (${name}) ...`);
    told = true;
    await new Promise((resolve) => setTimeout(resolve, 250));
  }
  try {
    return await work();
  } finally {
    fs.rmSync(file, { force: true });
  }
};

/**
 * Its server takes the port only seconds later. Until then, and as long as this process lives, a socket of another
 * protocol under the same number tells those who start at the same moment.
 */
const claim = (port) =>
  new Promise((resolve) => {
    const socket = dgram.createSocket('udp4');
    socket.once('error', () => resolve(false));
    socket.bind(port, '127.0.0.1', () => resolve(true)).unref();
  });

const isFree = (port) =>
  new Promise((resolve) => {
    const server = net.createServer();
    server.once('error', () => resolve(false));
    server.listen(port, () => server.close(() => resolve(true)));
  });

/** The first port from the wished one on that nobody has or is about to take. */
export const freePort = async (wish) => {
  for (let port = wish; ; port++) if ((await isFree(port)) && (await claim(port))) return port;
};
