import type { Page } from '@playwright/test';
import type { PageTools } from '../storeOfPage';
import { countDrawn, measureScrolling } from './drawing';
import type { Row } from './row';
import { measureTaps } from './taps';

const SPACE = 'space_world';
const ROW: [string, string] = ['conversation', 'isSwipeable'];

/** A start that ends on the settings tab, with the other tabs still to be opened. */
export const openSettings = async (page: Page, address: string) => {
  await page.goto(`${address}/${SPACE}/dashboard/settings`);
  await page.getByRole('tab').first().waitFor();
  // A member looks first, and meanwhile the app gets ready for what they may open.
  await page.waitForTimeout(3_000);
};

/** A member's first list of the day: how soon it stands, what its changes redraw, and how it scrolls. */
export const measureInboxRows = async (page: Page, address: string, row: Row) => {
  await measureTaps(
    page,
    'from a tap on the inbox tab to its rows',
    {
      prepare: () => openSettings(page, address),
      tapped: page.getByRole('tab').first(),
      opened: '//button[.//img[contains(@src, "/faces/")]]',
    },
    row,
  );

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
