import type { Browser, Page } from '@playwright/test';
import { startPageServer } from '../pageServer';
import type { Row } from './row';
import { measureTaps } from './taps';

/** How often the rows of the kit page's long list were drawn. */
export const countRowDraws = (page: Page) =>
  page.evaluate(() => (globalThis as { kitRowsDrawn?: number }).kitRowsDrawn ?? 0);

/** Rows near the screen are added in steps; answers the count once it stands still. */
export const countSettledRowDraws = async (page: Page) => {
  for (let last = -1, now = 0; ; last = now) {
    now = await countRowDraws(page);
    if (now === last) return now;
    await page.waitForTimeout(300);
  }
};

/** What a list of 10,000 members costs, and one of 1,000 posts. */
export const measureLists = async (browser: Browser, kit: string, row: Row) => {
  const site = await startPageServer(kit, () => ({}));
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
  // The compiler that runs this file wraps functions in a helper of its own, which a page lacks.
  await page.addInitScript('globalThis.__name = (it) => it');
  const prepare = () => page.goto(`${site.address}/`);
  await measureTaps(
    page,
    'from a tap to a list of 1,000 posts',
    { prepare, tapped: page.getByText('Long post list'), opened: '//*[starts-with(text(), "1. ")]' },
    row,
  );
  await measureTaps(
    page,
    'from a tap to a list of 10,000 members',
    { prepare, tapped: page.getByText('Long lists'), opened: '//*[text() = "Member 1"]' },
    row,
  );
  const before = await countSettledRowDraws(page);
  const rows = await page.getByRole('button', { name: /^Member/ }).count();
  row('rows of it that are drawn', String(rows), 'of 10,000');
  await page.getByText('Rename one').click();
  await page.getByText('Member 3!').waitFor();
  const drawn = (await countSettledRowDraws(page)) - before;
  row('rows drawn again for one changed member', String(drawn), 'goal: 1');
  await page.close();
  await site.close();
};
