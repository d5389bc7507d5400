import type { Browser, Page } from '@playwright/test';
import { PUSHER_KEY } from '../../service/realtime';
import { startService } from '../../service/server';
import { ACCOUNT } from '../../service/world/demo';
import { startPageServer } from '../pageServer';
import { median } from './median';

const RUNS = 9;

type Row = (name: string, value: string, more?: string) => void;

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

/**
 * How long the first pages take to stand, against an app of the same framework that shows one word. All start cold,
 * without anything cached, and in turns: a machine that is busy for a moment slows each of them.
 */
export const measureStarts = async (browser: Browser, app: string, emptyApp: string, row: Row) => {
  const service = await startService();
  const settings = { BASE_DOMAIN: `localhost:${service.port}`, PUSHER_KEY, IS_BUILD: '1' };
  const site = await startPageServer(app, () => settings);
  const emptySite = await startPageServer(emptyApp, () => ({}));

  const start = async (address: string, selector: string, isSignedIn = false) => {
    const context = await browser.newContext({ locale: 'en-GB', viewport: { width: 390, height: 844 } });
    // The compiler that runs this file wraps functions in a helper of its own, which the page lacks.
    await context.addInitScript('globalThis.__name = (it) => it');
    await context.addInitScript(notePaint, selector);
    if (isSignedIn) {
      const token = service.control.signIn(ACCOUNT.mail);
      await context.addInitScript((text) => sessionStorage.setItem('com.Tallowmere', text), token);
    }
    const page = await context.newPage();
    await page.goto(address, { waitUntil: 'commit' });
    const time = await readPaint(page);
    await context.close();
    return time;
  };

  const times = { empty: [] as number[], login: [] as number[], home: [] as number[] };
  for (let run = 0; run <= RUNS; run++) {
    const empty = await start(emptySite.address, '#root [dir]');
    const login = await start(site.address, '[aria-label="Email"]');
    const home = await start(site.address, '[role="tab"]', true);
    // The first one also starts parts of the browser.
    if (run === 0) continue;
    times.empty.push(empty);
    times.login.push(login);
    times.home.push(home);
  }
  const compare = (name: string, values: number[]) => {
    const ratio = median(values.map((value, run) => value / times.empty[run]!));
    row(name, `${median(values).toFixed(0)} ms`, `${ratio.toFixed(1)} × the empty app`);
  };
  row('cold start: an empty app', `${median(times.empty).toFixed(0)} ms`);
  compare('cold start: the sign-in page', times.login);
  compare('cold start: the dashboard, signed in', times.home);

  await site.close();
  await emptySite.close();
  await service.close();
};
