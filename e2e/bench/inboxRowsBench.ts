import type { Page } from '@playwright/test';
import type { PageTools } from '../storeOfPage';

type Row = (name: string, value: string, more?: string) => void;

const SPACE = 'space_world';
const SCREEN = 844;

/** Ids of the conversations whose rows are drawn again while the page does something. */
const countDrawn = (page: Page, action: { type: string; payload: unknown }) =>
  page.evaluate(async (sent) => {
    const tools = globalThis as unknown as PageTools;
    const rows = new Set<string>();
    tools.onDraw = (props) => {
      if ('conversation' in props && 'isSwipeable' in props)
        rows.add((props.conversation as { id: string }).id);
    };
    tools.findDispatch()(sent);
    await new Promise((resolve) => setTimeout(resolve, 2_000));
    tools.onDraw = undefined;
    return rows.size;
  }, action);

/** The time between frames while the list runs. */
const scroll = async (page: Page) => {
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
  return times.sort((a, b) => a - b);
};

/** A member's first list of the day: how soon it stands, what its changes redraw, and how it scrolls. */
export const measureInboxRows = async (page: Page, address: string, row: Row) => {
  await page.goto(`${address}/${SPACE}/dashboard/settings`);
  await page.getByRole('tab').first().waitFor();
  await page.waitForLoadState('networkidle');
  const start = performance.now();
  await page.getByRole('tab').first().click();
  await page.getByText(/^Open \([1-9]/).waitFor();
  row('from a tap on the inbox tab to its rows', `${(performance.now() - start).toFixed(0)} ms`);

  await page.waitForTimeout(3_000);
  const changed = { id: 'conversation_en_1', changes: { summary: 'Changed' } };
  const one = await countDrawn(page, { type: '@conversations/updateOne', payload: changed });
  row('rows drawn again for one changed conversation', String(one), 'goal: 1');
  const none = await countDrawn(page, { type: '@inboxConversations/sync', payload: SPACE });
  row('rows drawn again for a poll without news', String(none), 'goal: 0');

  await page.evaluate(async (spaceId) => {
    const dispatch = (globalThis as unknown as PageTools).findDispatch();
    for (let i = 0; i < 40; i++) {
      dispatch({ type: '@inboxConversations/fetchItems', payload: spaceId });
      await new Promise((resolve) => setTimeout(resolve, 250));
    }
  }, SPACE);
  const times = await scroll(page);
  const median = times[Math.floor(times.length / 2)]!;
  const late = times.filter((time) => time > 50).length / times.length;
  row(
    'a frame while 2,000 rows scroll, 4 × slower',
    `${median.toFixed(0)} ms`,
    `${(100 * late).toFixed(0)} % take over 50 ms, the longest ${times.at(-1)!.toFixed(0)} ms`,
  );
};
