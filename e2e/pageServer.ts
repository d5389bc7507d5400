/*
 * Serves a built page on a free local port and hands back its address and a way to stop it. Files
 * with a known ending come from the folder; other paths get the page itself, with the settings
 * placed at the top of its head, ahead of the page's own scripts.
 */
import fs from 'node:fs';
import http from 'node:http';
import type { AddressInfo } from 'node:net';
import path from 'node:path';

/**
 * Also decides what counts as a file: a path whose ending is missing here gets the page.
 */
const TYPES: Record<string, string> = {
  '.html': 'text/html',
  '.js': 'text/javascript',
  '.css': 'text/css',
  '.json': 'application/json',
  '.ico': 'image/x-icon',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.svg': 'image/svg+xml',
  '.ttf': 'font/ttf',
};

/** Serves a built page, with the settings written into it. An unknown path without an ending shows the page. */
export const startPageServer = async (folder: string, settings: () => Record<string, string>) => {
  const html = fs.readFileSync(path.join(folder, 'index.html'), 'utf8');
  const server = http.createServer((request, response) => {
    const { pathname } = new URL(request.url ?? '/', 'http://localhost');
    const ending = path.extname(pathname);
    const file = path.join(folder, path.normalize(decodeURIComponent(pathname)));
    if (ending && TYPES[ending] && fs.existsSync(file)) {
      response.writeHead(200, { 'content-type': TYPES[ending], 'cache-control': 'max-age=600' });
      fs.createReadStream(file).pipe(response);
    } else if (ending && TYPES[ending]) {
      response.writeHead(pathname === '/favicon.ico' ? 204 : 404).end();
    } else {
      // Asked for anew with each page, so changed settings hold from the next load on.
      const script = `<script>globalThis.tallowmereSettings = ${JSON.stringify(settings())}</script>`;
      response.writeHead(200, { 'content-type': 'text/html' }).end(html.replace('<head>', `<head>${script}`));
    }
  });
  // Port 0 lets the system choose, so the address is known only once the server listens.
  await new Promise<void>((resolve) => server.listen(0, 'localhost', resolve));
  return {
    address: `http://localhost:${(server.address() as AddressInfo).port}`,
    close: () =>
      new Promise<void>((resolve) => {
        // `close` waits for open connections; ending them keeps a browser's idle ones from
        // delaying it.
        server.close(() => resolve());
        server.closeAllConnections();
      }),
  };
};

export type PageServer = Awaited<ReturnType<typeof startPageServer>>;
