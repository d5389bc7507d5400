import type { Locator, Page } from '@playwright/test';
import type { PageTools } from '../storeOfPage';

type Row = (name: string, value: string, more?: string) => void;

const THREAD = 'conversation_long';
const KEYS = 40;
export const FRAME_MS = 1000 / 60;

/** Milliseconds from a key press until its letter has been drawn, on a processor four times slower. */
export const measureKeys = async (page: Page, field: Locator) => {
  const session = await page.context().newCDPSession(page);
  await field.click();
  await page.evaluate(() => {
    const times: number[] = [];
    Object.assign(globalThis, { keyTimes: times });
    addEventListener(
      'keydown',
      () => {
        const start = performance.now();
        const isDrawn = new MessageChannel();
        isDrawn.port1.onmessage = () => times.push(performance.now() - start);
        requestAnimationFrame(() => isDrawn.port2.postMessage(0));
      },
      true,
    );
  });
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  for (let i = 0; i < KEYS; i++) {
    await page.keyboard.press('a');
    await page.waitForTimeout(100);
  }
  await session.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  const times = await page.evaluate(() => (globalThis as unknown as { keyTimes: number[] }).keyTimes);
  return times.sort((a, b) => a - b)[Math.floor(times.length / 2)];
};

/** The same on a page that holds nothing but a field. */
export const measureEmptyField = async (page: Page) => {
  const empty = await page.context().newPage();
  await empty.setContent('<textarea></textarea>');
  const alone = await measureKeys(empty, empty.locator('textarea'));
  await empty.close();
  return alone;
};

/** What typing a reply costs below a thread of 500 entries, beside a page that holds nothing but a field. */
export const measureTyping = async (page: Page, address: string, row: Row) => {
  await page.goto(`${address}/space_world/conversations/${THREAD}`);
  const field = page.getByPlaceholder('Type your message here');
  await field.waitFor();
  for (let loaded = 20; loaded < 500; loaded += 20) {
    const answer = page.waitForResponse((response) => response.url().includes(THREAD));
    await page.evaluate((id) => {
      const dispatch = (globalThis as unknown as PageTools).findDispatch();
      dispatch({ type: '@conversationMessages/fetchItems', payload: { id, cursorType: 'after' } });
    }, THREAD);
    await answer;
  }
  await page.waitForTimeout(1_000);
  const inThread = await measureKeys(page, field);

  const alone = await measureEmptyField(page);
  const limit = (alone + FRAME_MS).toFixed(1);
  row(
    'from a key to its letter, 500 entries',
    `${inThread.toFixed(1)} ms`,
    `at most ${limit}: an empty field and a frame`,
  );
};
