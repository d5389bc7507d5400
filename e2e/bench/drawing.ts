import type { CDPSession, Page } from '@playwright/test';
import type { PageTools } from '../storeOfPage';
import type { Row } from './row';

/** How many rows are drawn again when an action is dispatched. A row is known by a record that it is given. */
export const countDrawn = (page: Page, [record, other]: [string, string], action: object) =>
  page.evaluate(
    async ([recordProp, otherProp, sent]) => {
      const tools = globalThis as unknown as PageTools;
      const rows = new Set<string>();
      tools.onDraw = (props) => {
        if (recordProp in props && otherProp in props) rows.add((props[recordProp] as { id: string }).id);
      };
      tools.findDispatch()(sent);
      await new Promise((resolve) => setTimeout(resolve, 2_000));
      tools.onDraw = undefined;
      return rows.size;
    },
    [record, other, action] as const,
  );

const FLINGS = 12;
const LATE_MS = 50;

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** A finger that pushes the list up and lets go. */
const fling = async (session: CDPSession) => {
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints: y === undefined ? [] : [{ x: 200, y }] });
  await touch('touchStart', 700);
  for (let y = 660; y > 250; y -= 40) await Promise.all([touch('touchMove', y), pause(10)]);
  await touch('touchEnd');
  await pause(500);
};

/** How many frames come late while a finger flings a list on and on, on a processor four times as slow. */
export const measureScrolling = async (page: Page, name: string, row: Row) => {
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  await page.evaluate(() => {
    const times: number[] = [];
    const screens = new Set<number>();
    Object.assign(globalThis, { frameTimes: times, screensSeen: screens });
    addEventListener(
      'scroll',
      ({ target }) => screens.add(Math.floor((target as Element).scrollTop / innerHeight)),
      true,
    );
    let last = performance.now();
    const next = (now: number) => {
      times.push(now - last);
      last = now;
      requestAnimationFrame(next);
    };
    requestAnimationFrame(next);
  });
  for (let i = 0; i < FLINGS; i++) await fling(session);
  const { times, screens } = await page.evaluate(() => {
    const { frameTimes, screensSeen } = globalThis as unknown as {
      frameTimes: number[];
      screensSeen: Set<number>;
    };
    return { times: frameTimes, screens: screensSeen.size };
  });
  await session.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  const late = times.filter((time) => time > LATE_MS).length / times.length;
  row(
    name,
    `${(100 * late).toFixed(1)} %`,
    `goal: at most 5 % take over ${LATE_MS} ms; the longest ${Math.max(...times).toFixed(0)} ms, ${screens} screens`,
  );
};
