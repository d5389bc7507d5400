import type { Page } from '@playwright/test';
import type { PageTools } from '../storeOfPage';
import { countDrawn, measureScrolling } from './drawing';
import type { Row } from './row';

const SPACE = 'space_world';
const ROW: [string, string] = ['conversation', 'isSwipeable'];

/** A member's first list of the day: what its changes redraw, and how it scrolls. */
export const measureInboxRows = async (page: Page, address: string, row: Row) => {
  await page.goto(`${address}/${SPACE}/dashboard/engage`);
  await page.locator('img[src*="/faces/"]').first().waitFor();
  await page.waitForTimeout(3_000);
  const changed = { id: 'conversation_en_1', changes: { summary: 'Changed' } };
  const one = await countDrawn(page, ROW, { type: '@conversations/updateOne', payload: changed });
  row('rows drawn again for one changed conversation', String(one), 'goal: 1');
  const none = await countDrawn(page, ROW, { type: '@inboxConversations/sync', payload: SPACE });
  row('rows drawn again for a poll without news', String(none), 'goal: 0');

  await page.evaluate(async (spaceId) => {
    const dispatch = (globalThis as unknown as PageTools).findDispatch();
    for (let i = 0; i < 40; i++) {
      dispatch({ type: '@inboxConversations/fetchItems', payload: spaceId });
      await new Promise((resolve) => setTimeout(resolve, 250));
    }
  }, SPACE);
  await measureScrolling(page, 'late frames while 2,000 conversations scroll', row);
};
