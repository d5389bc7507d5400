import fs from 'node:fs';
import path from 'node:path';
import { gzipSync } from 'node:zlib';
import { type Browser, chromium, type Page } from '@playwright/test';
import { PUSHER_KEY } from '../../service/realtime';
import { startService } from '../../service/server';
import { ACCOUNT } from '../../service/world/demo';
import { COUNT_MODULES } from '../countModules';
import { measureFirstScript } from '../firstScript';
import { startPageServer } from '../pageServer';
import { installPageTools, type PageTools } from '../storeOfPage';
import { measureComposing } from './composeBench';
import { measureConversations } from './conversationBench';
import { measureEntities } from './entityBench';
import { measureInbox } from './inboxBench';
import { measureInboxRows } from './inboxRowsBench';
import { measureLists } from './kitBench';
import { median } from './median';
import { measurePlanner } from './plannerBench';
import { measurePlannerRows } from './plannerRowsBench';
import { measureShared } from './sharedBench';
import { countSpaceRows } from './spaceRowsBench';
import { measureStarts } from './startBench';
import { measureStore } from './storeBench';
import { countThreadEntries } from './threadBench';
import { measureTyping } from './typingBench';

// Machines differ, and one machine differs from minute to minute. So each time is the median of several runs, and
// stands beside what it is measured against: an empty app that starts in between, or a fixed piece of work.

const RUNS = 9;
const ACTIONS = 2_000;

const row = (name: string, value: string, more = '') =>
  console.log(`${name.padEnd(44)}${value.padStart(12)}  ${more}`);

const printSizes = (builds: Record<string, string>) => {
  for (const [platform, folder] of Object.entries(builds)) {
    const scripts = fs
      .readdirSync(folder, { recursive: true, encoding: 'utf8' })
      .filter((file) => /\.(js|hbc)$/.test(file))
      .map((file) => fs.readFileSync(path.join(folder, file)));
    const size = (parts: Buffer[]) => parts.reduce((sum, { length }) => sum + length, 0) / 1e6;
    const packed = size(scripts.map((script) => gzipSync(script)));
    row(`${platform} bundle`, `${size(scripts).toFixed(2)} MB`, `${packed.toFixed(2)} MB compressed`);
  }
  const first = measureFirstScript(builds.web!) / 1e6;
  row('first script of the browser, compressed', `${first.toFixed(2)} MB`, 'at most 0.8');
};

/** Milliseconds that the browser needs for a fixed piece of work. */
const measureReference = (page: Page) =>
  page.evaluate(() => {
    const start = performance.now();
    const numbers = Array.from({ length: 300_000 }, (_, i) => (i * 7919) % 300_007);
    numbers.sort((a, b) => a - b);
    JSON.parse(JSON.stringify(numbers));
    return performance.now() - start;
  });

/** Milliseconds for one action that concerns nobody, through reducers, epics and every subscriber. */
const measureAction = (page: Page) =>
  page.evaluate((count) => {
    const dispatch = (globalThis as unknown as PageTools).findDispatch();
    const start = performance.now();
    for (let i = 0; i < count; i++) dispatch({ type: '@bench/nothing' });
    return (performance.now() - start) / count;
  }, ACTIONS);

const MEMBERS = 5_000;

/**
 * Milliseconds for one changed member of a large organization, with all that the shown page reads of it. Measured
 * here and not in Node.js, where a table of so many records is a large object: the system hands out its memory anew
 * each time, and on a virtual machine that takes longer than everything else.
 */
const measureMember = (page: Page) =>
  page.evaluate(
    ([count, runs]) => {
      const dispatch = (globalThis as unknown as PageTools).findDispatch();
      const toRecord = (i: number, isOwner = false) => ({
        id: `member_${i}`,
        member: {
          organizationId: 'o',
          isActive: true,
          isOwner,
          user: { id: `member_${i}`, name: `Member ${i}` },
        },
      });
      const members = Array.from({ length: count }, (_, i) => toRecord(i));
      dispatch({ type: '@members/upsertMany', payload: members });
      const change = (isOwner: boolean) => {
        const start = performance.now();
        for (let i = 0; i < runs; i++)
          dispatch({ type: '@members/upsertMany', payload: [toRecord(i, isOwner)] });
        return (performance.now() - start) / runs;
      };
      // The browser has to get to know the code first.
      change(true);
      change(false);
      return change(true);
    },
    [MEMBERS, 200] as const,
  );

/** What a start with a stored session asks the service for, with the time at which each request goes out. */
const listRequests = async (page: Page, host: string) => {
  const start = performance.now();
  const requests: string[] = [];
  page.on('request', (request) => {
    const { host: asked, pathname } = new URL(request.url());
    if (asked === host && request.resourceType() !== 'image') {
      requests.push(
        `${(performance.now() - start).toFixed(0).padStart(6)} ms  ${request.method()} ${pathname}`,
      );
    }
  });
  await page.reload();
  await page.getByRole('tab').first().waitFor();
  const tabs = performance.now() - start;
  await page.waitForLoadState('networkidle');
  row('requests of a start with a stored session', String(requests.length), `tabs at ${tabs.toFixed(0)} ms`);
  console.log(requests.join('\n'));
};

const run = async (browser: Browser, builds: Record<string, string>) => {
  const service = await startService();
  const settings = { BASE_DOMAIN: `localhost:${service.port}`, PUSHER_KEY, IS_BUILD: '1' };
  const site = await startPageServer(builds.web, () => settings);
  const results = {
    reference: [] as number[],
    action: [] as number[],
    member: [] as number[],
  };
  let modules = 0;
  for (let i = 0; i < RUNS; i++) {
    const context = await browser.newContext({ locale: 'en-GB', viewport: { width: 390, height: 844 } });
    const page = await context.newPage();
    results.reference.push(await measureReference(page));
    // The compiler that runs this file wraps functions in a helper of its own, which the page lacks.
    await page.addInitScript('globalThis.__name = (it) => it');
    await installPageTools(page);
    if (i === 0) await page.addInitScript(COUNT_MODULES);

    await page.goto(site.address);
    await page.getByLabel('Email').fill(ACCOUNT.mail);
    if (i === 0)
      modules = await page.evaluate(() => (globalThis as unknown as { modulesRun: number }).modulesRun);

    await page.evaluate(
      (token) => sessionStorage.setItem('com.Tallowmere', token),
      service.control.signIn(ACCOUNT.mail),
    );
    await page.reload();
    await page.getByRole('tab').first().waitFor();
    results.action.push(await measureAction(page));
    if (i < RUNS - 1) results.member.push(await measureMember(page));
    if (i === RUNS - 1) {
      row('rows drawn again for one of 50 spaces', String(await countSpaceRows(page)), 'goal: 1');
      await listRequests(page, settings.BASE_DOMAIN);
      await measureInboxRows(page, site.address, row);
      await measureConversations(page, site.address, row);
      const drawn = await countThreadEntries(page, site.address);
      row('entries drawn again for one liked message', String(drawn), 'goal: 1');
      await measureTyping(page, site.address, row);
      await measureComposing(page, site.address, service, row);
      await measurePlannerRows(page, site.address, service, row);
    }
    await context.close();
  }
  await site.close();
  await service.close();

  const reference = median(results.reference);
  const time = (name: string, values: number[], digits = 0) =>
    row(
      name,
      `${median(values).toFixed(digits)} ms`,
      `${(median(values) / reference).toPrecision(2)} × the reference`,
    );
  row('modules run before the first screen', String(modules));
  time('one action through the whole store', results.action, 4);
  time('one of 5,000 members changed, goal: under 0.5', results.member, 2);
  row('reference: a fixed piece of work', `${reference.toFixed(0)} ms`);
};

const main = async () => {
  const builds = JSON.parse(process.env.BUILDS ?? '{}') as Record<string, string>;
  printSizes(builds);
  measureEntities(row);
  measureStore(row);
  measureInbox(row);
  measurePlanner(row);
  measureShared(row);
  const browser = await chromium.launch({ executablePath: process.env.CHROMIUM });
  try {
    await measureStarts(browser, builds.web, process.env.EMPTY_BUILD ?? '', row);
    await measureLists(browser, process.env.KIT_BUILD ?? '', row);
    await run(browser, builds);
  } finally {
    await browser.close();
  }
};

void main();
