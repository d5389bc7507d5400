import type { Page } from '@playwright/test';
import type { Service } from '../../service/server';
import { median } from './median';
import type { Row } from './row';
import { measureJump, measureTap } from './taps';

export const SPACE = 'space_world';
export const POSTS = 1_000;
const DAYS = 88;
const DAY = 86_400_000;
const ROUNDS = 5;
const MOST_TIMES = 2.5;

/** Fills the three months that the calendar spans. */
export const addPosts = ({ world }: Service) => {
  const [like] = world.posts.where(({ spaceId, state }) => spaceId === SPACE && state === 'SCHEDULED');
  const now = new Date();
  const first = Date.UTC(now.getUTCFullYear(), now.getUTCMonth() - 1, 1, 12);
  for (let i = world.posts.where(({ spaceId }) => spaceId === SPACE).length; i < POSTS; i++) {
    const deliveryAt = new Date(first + (i % DAYS) * DAY + i * 1_000).toISOString();
    world.posts.add({ ...like, id: `post_bench_${i}`, postGroupId: null, deliveryAt });
  }
};

/** A start that ends on the settings tab, with the other tabs still to be opened. */
const openSettings = async (page: Page, address: string) => {
  await page.goto(`${address}/${SPACE}/dashboard/settings`);
  await page.getByRole('tab').first().waitFor();
  // A member looks first, and meanwhile the app gets ready for what they may open.
  await page.waitForTimeout(3_000);
};

const TABS = [
  { index: 0, opened: '//button[.//img[contains(@src, "/faces/")]]' },
  { index: 1, opened: '//*[text() = "Published" or text() = "Scheduled"]' },
];

export interface OpenApp {
  page: Page;
  address: string;
  service: Service;
}

/** Milliseconds from a tap on each tab to its first rows, and how far these move afterwards. */
const measureBoth = async ({ page, address }: OpenApp, slowness: number) => {
  const session = await page.context().newCDPSession(page);
  const times: number[] = [];
  const jumps: number[] = [];
  await page.bringToFront();
  for (const { index, opened } of TABS) {
    await openSettings(page, address);
    await session.send('Emulation.setCPUThrottlingRate', { rate: slowness });
    times.push(await measureTap(page, page.getByRole('tab').nth(index), opened));
    jumps.push(await measureJump(page));
    await session.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  }
  await session.detach();
  const [inbox, planner] = times as [number, number];
  return { inbox, planner, jump: Math.max(...jumps) };
};

/** The app is measured here, and a service that has just begun takes four times as long for its first answers. */
const warmUp = async (app: OpenApp) => {
  addPosts(app.service);
  const asked = app.page.waitForRequest('**/publish_posts_query');
  await measureBoth(app, 1);
  const request = await asked;
  for (let i = 0; i < 10; i++) await app.page.request.fetch(request);
};

/**
 * How soon the inbox and the planner stand when they are opened first, in turns: a machine that is busy for a moment
 * slows both. Another build of the app takes its turn too, to see what a change gains.
 */
export const measureTabs = async (app: OpenApp, other: OpenApp | undefined, row: Row) => {
  for (const opened of other ? [app, other] : [app]) await warmUp(opened);
  for (const slowness of [1, 4]) {
    const rounds = [];
    const otherRounds = [];
    for (let round = 0; round <= ROUNDS; round++) {
      const own = await measureBoth(app, slowness);
      const others = other && (await measureBoth(other, slowness));
      // The first one also reads code and pictures.
      if (round === 0) continue;
      rounds.push(own);
      if (others) otherRounds.push(others);
    }
    const slowed = slowness > 1 ? `, on a processor ${slowness} times slower` : '';
    for (const tab of ['inbox', 'planner'] as const) {
      const times = rounds.map((times) => times[tab]);
      const toInbox = median(rounds.map(({ inbox, planner }) => planner / inbox)).toFixed(2);
      const toOther = median(otherRounds.map((others, round) => times[round]! / others[tab]));
      const notes = [
        ...(tab === 'planner' ? [`${toInbox} × the inbox, goal: at most ${MOST_TIMES}`] : []),
        ...(other ? [`${toOther!.toFixed(2)} × the other build`] : []),
      ];
      row(
        `from a tap on the ${tab} tab to its rows${slowed}`,
        `${median(times).toFixed(0)} ms`,
        notes.join(', ') || `${ROUNDS} rounds`,
      );
    }
    const jump = Math.max(...rounds.map(({ jump }) => jump));
    row(`how far these rows move afterwards${slowed}`, `${jump.toFixed(0)} px`, 'goal: 0');
  }
};
