import type { CDPSession, Page } from '@playwright/test';
import type { PageTools } from '../storeOfPage';
import { median } from './median';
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

const ROUNDS = 5;
/** Fewer come back than go: pulled down at its top, a list would load anew. */
const FLINGS = { up: 8, down: 6 };
const LATE_MS = 50;

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** A finger that pushes the list up, or down, and lets go. */
const fling = async (session: CDPSession, way: keyof typeof FLINGS) => {
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints: y === undefined ? [] : [{ x: 200, y }] });
  const places = Array.from({ length: 12 }, (_, step) => 700 - 40 * step);
  const [start, ...moves] = way === 'up' ? places : places.reverse();
  await touch('touchStart', start);
  for (const y of moves) await Promise.all([touch('touchMove', y), pause(10)]);
  await touch('touchEnd');
  await pause(500);
};

/** Notes how long each frame takes, until it is asked for the times. */
const watchFrames = (page: Page) =>
  page.evaluate(() => {
    const times: number[] = [];
    let frame = 0;
    let last = performance.now();
    const next = (now: number) => {
      times.push(now - last);
      last = now;
      frame = requestAnimationFrame(next);
    };
    frame = requestAnimationFrame(next);
    const endFrames = () => {
      cancelAnimationFrame(frame);
      return times;
    };
    Object.assign(globalThis, { endFrames });
  });

/** How many frames come late while a finger flings a list there and back, on a processor four times as slow. */
export const measureScrolling = async (page: Page, name: string, row: Row) => {
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  const rounds: number[] = [];
  let longest = 0;
  for (let round = 0; round < ROUNDS; round++) {
    await watchFrames(page);
    const way = round % 2 === 0 ? 'up' : 'down';
    for (let i = 0; i < FLINGS[way]; i++) await fling(session, way);
    const times = await page.evaluate(() =>
      (globalThis as unknown as { endFrames: () => number[] }).endFrames(),
    );
    rounds.push((100 * times.filter((time) => time > LATE_MS).length) / times.length);
    longest = Math.max(longest, ...times);
  }
  await session.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  const span = `${Math.min(...rounds).toFixed(1)} to ${Math.max(...rounds).toFixed(1)}`;
  row(
    name,
    `${median(rounds).toFixed(1)} %`,
    `goal: at most 5 % take over ${LATE_MS} ms; ${ROUNDS} rounds, ${span}; the longest ${longest.toFixed(0)} ms`,
  );
};
