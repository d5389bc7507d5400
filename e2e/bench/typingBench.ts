import type { Locator, Page } from '@playwright/test';
import type { PageTools } from '../storeOfPage';
import { median } from './median';
import type { Row } from './row';

const THREAD = 'conversation_long';
const ROUNDS = 5;
const KEYS = 12;
const FRAME_MS = 1000 / 60;

/** Milliseconds from a key press until its letter has been drawn, on a processor four times slower. */
const measureKeys = async (field: Locator) => {
  const page = field.page();
  const session = await page.context().newCDPSession(page);
  await page.bringToFront();
  await field.click();
  await page.evaluate(() => {
    const times: number[] = [];
    // The first task after a frame: what the page still draws of less haste comes behind it.
    const onKey = ({ timeStamp }: Event) =>
      requestAnimationFrame(() =>
        scheduler.postTask(() => times.push(performance.now() - timeStamp), { priority: 'user-blocking' }),
      );
    addEventListener('keydown', onKey, true);
    Object.assign(globalThis, {
      keyTimes: times,
      stopKeys: () => removeEventListener('keydown', onKey, true),
    });
  });
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  for (let i = 0; i < KEYS; i++) {
    await page.keyboard.press('a');
    await page.waitForTimeout(100);
  }
  await session.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  return page.evaluate(() => {
    const { keyTimes, stopKeys } = globalThis as unknown as { keyTimes: number[]; stopKeys: () => void };
    stopKeys();
    return keyTimes;
  });
};

/** Compares a field of the app with a page that holds nothing but a field, in turns. */
export const compareTyping = async (name: string, field: Locator, row: Row) => {
  const empty = await field.page().context().newPage();
  await empty.setContent('<textarea></textarea>');
  const times: number[] = [];
  const alone: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    times.push(median(await measureKeys(field)));
    alone.push(median(await measureKeys(empty.locator('textarea'))));
  }
  await empty.close();
  const limit = median(alone) + FRAME_MS;
  row(
    name,
    `${median(times).toFixed(1)} ms`,
    `goal: at most ${limit.toFixed(1)}, an empty field and a frame; ${ROUNDS} rounds`,
  );
};

/** What typing a reply costs below a thread of 500 entries. */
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
  await compareTyping('from a key to its letter, 500 entries', field, row);
};
