import fs from 'node:fs';
import path from 'node:path';
import { gzipSync } from 'node:zlib';
import { type Browser, chromium, type Page } from '@playwright/test';
import { PUSHER_KEY } from '../../service/realtime';
import { type Service, startService } from '../../service/server';
import { ACCOUNT } from '../../service/world/demo';
import { measureFirstScript } from '../firstScript';
import { startPageServer } from '../pageServer';
import { installPageTools } from '../storeOfPage';
import { measureActions } from './actionBench';
import { keepNoAnswers } from './answers';
import { measureComposing } from './composeBench';
import { measureConversations } from './conversationBench';
import { measureEntities } from './entityBench';
import { measureInbox } from './inboxBench';
import { measureInboxRows } from './inboxRowsBench';
import { measureLists } from './kitBench';
import { takePhotographs } from './photographs';
import { measurePlanner } from './plannerBench';
import { measurePlannerRows } from './plannerRowsBench';
import { row } from './row';
import { countSpaceRows } from './spaceRowsBench';
import { measureStarts } from './startBench';
import { measureStore } from './storeBench';
import { measureTabs, type OpenApp } from './tabsBench';
import { countThreadEntries } from './threadBench';
import { measureTyping } from './typingBench';

// Machines differ, and one machine differs from minute to minute. So each time is the median of several rounds, and
// stands beside what it is measured against: an empty app that starts in between, or a fixed piece of work.

const { KIT_BUILD = '', EMPTY_BUILD = '', BESIDE } = process.env;
const builds = JSON.parse(process.env.BUILDS ?? '{}') as Record<string, string>;

const printSizes = () => {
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
  row('first script of the browser, compressed', `${first.toFixed(2)} MB`, 'goal: at most 0.8');
};

/** A phone's screen and finger, with the app before a member who has just signed in. */
const asMember = async (
  browser: Browser,
  measure: (page: Page, address: string, service: Service) => Promise<unknown>,
  build = builds.web!,
) => {
  const service = await startService();
  service.control.photographs = await takePhotographs(browser);
  const settings = { BASE_DOMAIN: `localhost:${service.port}`, PUSHER_KEY, IS_BUILD: '1' };
  const site = await startPageServer(build, () => settings);
  const context = await browser.newContext({
    locale: 'en-GB',
    viewport: { width: 390, height: 844 },
    hasTouch: true,
  });
  // The compiler that runs this file wraps functions in a helper of its own, which a page lacks.
  await context.addInitScript('globalThis.__name = (it) => it');
  const page = await context.newPage();
  await keepNoAnswers(page);
  await installPageTools(page);
  await page.addInitScript(
    (token) => sessionStorage.setItem('com.Tallowmere', token),
    service.control.signIn(ACCOUNT.mail),
  );
  await page.goto(site.address);
  await page.getByRole('tab').first().waitFor();
  await measure(page, site.address, service);
  await context.close();
  await site.close();
  await service.close();
};

/** The app, and beside it another build when there is one. */
const measureOpening = (browser: Browser) =>
  asMember(browser, (page, address, service) => {
    const measure = (other?: OpenApp) => measureTabs({ page, address, service }, other, row);
    if (!BESIDE) return measure();
    return asMember(browser, (...[page, address, service]) => measure({ page, address, service }), BESIDE);
  });

/**
 * `npm run bench -- starts planner` measures these two alone. BESIDE may name the folder of an earlier build: `starts` and `tabs`
 * then compare the two in turns, as only that shows what a change gains.
 */
const SECTIONS: Record<string, (browser: Browser) => unknown> = {
  sizes: printSizes,
  store: () => {
    measureEntities(row);
    measureStore(row);
    measureInbox(row);
    measurePlanner(row);
  },
  starts: (browser) => measureStarts(browser, { app: builds.web!, empty: EMPTY_BUILD, beside: BESIDE }, row),
  lists: (browser) => measureLists(browser, KIT_BUILD, row),
  actions: (browser) =>
    asMember(browser, async (page) => {
      row('rows drawn again for one of 50 spaces', String(await countSpaceRows(page)), 'goal: 1');
      await measureActions(page, row);
    }),
  tabs: measureOpening,
  inbox: (browser) => asMember(browser, (page, address) => measureInboxRows(page, address, row)),
  conversation: (browser) =>
    asMember(browser, async (page, address) => {
      await measureConversations(page, address, row);
      const drawn = await countThreadEntries(page, address);
      row('entries drawn again for one liked message', String(drawn), 'goal: 1');
      await measureTyping(page, address, row);
    }),
  compose: (browser) =>
    asMember(browser, (page, address, service) => measureComposing(page, address, service, row)),
  planner: (browser) =>
    asMember(browser, (page, address, service) => measurePlannerRows(page, address, service, row)),
};

const main = async () => {
  const chosen = process.argv.slice(2);
  const unknown = chosen.filter((name) => !SECTIONS[name]);
  if (unknown.length > 0) {
    throw new Error(`No such part: ${unknown.join()}. There are ${Object.keys(SECTIONS).join(', ')}.`);
  }
  const browser = await chromium.launch({ executablePath: process.env.CHROMIUM });
  try {
    for (const [name, measure] of Object.entries(SECTIONS)) {
      if (chosen.length === 0 || chosen.includes(name)) await measure(browser);
    }
  } finally {
    await browser.close();
  }
};

void main();
