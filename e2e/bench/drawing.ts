import type { Page } from '@playwright/test';
import type { PageTools } from '../storeOfPage';

export type Row = (name: string, value: string, more?: string) => void;

const SCREEN = 844;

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

/** How long frames take while a list runs by, on a processor four times as slow. */
export const measureScrolling = async (page: Page, name: string, row: Row) => {
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  await page.evaluate(() => {
    const times: number[] = [];
    Object.assign(globalThis, { frameTimes: times });
    let last = performance.now();
    const next = (now: number) => {
      times.push(now - last);
      last = now;
      requestAnimationFrame(next);
    };
    requestAnimationFrame(next);
  });
  await session.send('Input.synthesizeScrollGesture', {
    x: 200,
    y: 600,
    yDistance: -20 * SCREEN,
    speed: 3 * SCREEN,
    gestureSourceType: 'mouse',
  });
  const times = await page.evaluate(() => (globalThis as unknown as { frameTimes: number[] }).frameTimes);
  await session.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  times.sort((a, b) => a - b);
  const late = times.filter((time) => time > 50).length / times.length;
  row(
    name,
    `${times[Math.floor(times.length / 2)].toFixed(0)} ms`,
    `${(100 * late).toFixed(0)} % take over 50 ms, the longest ${times.at(-1)?.toFixed(0)} ms`,
  );
};
