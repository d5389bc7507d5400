import type { Browser, Page } from '@playwright/test';
import { PUSHER_KEY } from '../../service/realtime';
import { startService } from '../../service/server';
import { ACCOUNT } from '../../service/world/demo';
import { type PageServer, startPageServer } from '../pageServer';
import { median } from './median';
import type { Row } from './row';

const RUNS = 9;

/** Notes in the page when the first element that matches has been painted, counted from the navigation. */
const notePaint = (selector: string) => {
  const watch = new MutationObserver(() => {
    if (!document.querySelector(selector)) return;
    watch.disconnect();
    requestAnimationFrame(() =>
      setTimeout(() => {
        (globalThis as { paintedAt?: number }).paintedAt = performance.now();
      }, 0),
    );
  });
  watch.observe(document, { childList: true, subtree: true });
};

const readPaint = async (page: Page) => {
  const time = await page.waitForFunction(() => (globalThis as { paintedAt?: number }).paintedAt);
  return (await time.jsonValue()) as number;
};

interface Builds {
  app: string;
  empty: string;
  /** Another build of the app, to see what a change gains. */
  beside?: string;
}

/**
 * How long the first pages take to stand, against an app of the same framework that shows one word. All start cold,
 * without anything cached, and in turns: a machine that is busy for a moment slows each of them.
 */
export const measureStarts = async (browser: Browser, { app, empty, beside }: Builds, row: Row) => {
  const service = await startService();
  const settings = { BASE_DOMAIN: `localhost:${service.port}`, PUSHER_KEY, IS_BUILD: '1' };
  const servers: PageServer[] = [];
  const serve = async (build: string) => {
    const server = await startPageServer(build, () => settings);
    servers.push(server);
    return server.address;
  };

  const start = async (address: string, selector: string, isSignedIn = false) => {
    const context = await browser.newContext({ locale: 'en-GB', viewport: { width: 390, height: 844 } });
    // The compiler that runs this file wraps functions in a helper of its own, which the page lacks.
    await context.addInitScript('globalThis.__name = (it) => it');
    await context.addInitScript(notePaint, selector);
    if (isSignedIn) {
      const token = service.control.signIn(ACCOUNT.mail);
      await context.addInitScript((text) => {
        sessionStorage.setItem('com.Tallowmere', text);
        localStorage.setItem('spaces', '{"currentItemId":"space_world"}');
      }, token);
    }
    const page = await context.newPage();
    await page.goto(address, { waitUntil: 'commit' });
    const time = await readPaint(page);
    await context.close();
    return time;
  };

  const emptyApp = await serve(empty);
  const pagesOf = (address: string) => ({
    'the sign-in page': () => start(address, '[aria-label="Email"]'),
    'the dashboard, signed in': () => start(address, '[role="tab"]', true),
    'the first rows, signed in': () => start(address, 'img[src*="/faces/"]', true),
  });
  const ours = pagesOf(await serve(app));
  const others = beside ? pagesOf(await serve(beside)) : undefined;

  const emptyTimes: number[] = [];
  const times: Record<string, { ours: number[]; others: number[] }> = {};
  for (let run = 0; run <= RUNS; run++) {
    const emptyTime = await start(emptyApp, '#root [dir]');
    // The first one also starts parts of the browser.
    if (run > 0) emptyTimes.push(emptyTime);
    for (const name of Object.keys(ours) as (keyof typeof ours)[]) {
      times[name] ??= { ours: [], others: [] };
      const [ourTime, otherTime] = [await ours[name](), await others?.[name]()];
      if (run === 0) continue;
      times[name].ours.push(ourTime);
      if (otherTime) times[name].others.push(otherTime);
    }
  }

  const ratio = (values: number[], to: number[]) =>
    median(values.map((value, run) => value / to[run]!)).toFixed(2);
  row('cold start: an empty app', `${median(emptyTimes).toFixed(0)} ms`, `${RUNS} rounds`);
  for (const [name, { ours, others }] of Object.entries(times)) {
    const toOther = others.length > 0 ? `, ${ratio(ours, others)} × the other build` : '';
    row(
      `cold start: ${name}`,
      `${median(ours).toFixed(0)} ms`,
      `${ratio(ours, emptyTimes)} × the empty app${toOther}`,
    );
  }
  await Promise.all([...servers, service].map((server) => server.close()));
};
