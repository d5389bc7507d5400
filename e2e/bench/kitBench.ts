import type { Browser, Page } from '@playwright/test';
import { startPageServer } from '../pageServer';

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
export const measureLists = async (
  browser: Browser,
  kit: string,
  row: (name: string, value: string, more?: string) => void,
) => {
  const site = await startPageServer(kit, () => ({}));
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
  await page.goto(`${site.address}/`);
  const entry = page.getByText('Long lists');
  await entry.waitFor();
  const start = performance.now();
  await entry.click();
  await page.getByText('Member 1', { exact: true }).waitFor();
  row('10,000 members, from tap to list', `${(performance.now() - start).toFixed(0)} ms`);
  const before = await countSettledRowDraws(page);
  row('rows on the page', String(await page.getByRole('button', { name: /^Member/ }).count()));
  await page.getByText('Rename one').click();
  await page.getByText('Member 3!').waitFor();
  row('rows drawn again for one changed member', String((await countSettledRowDraws(page)) - before));
  await page.goto(`${site.address}/`);
  const posts = page.getByText('Long post list');
  await posts.waitFor();
  const opened = performance.now();
  await posts.click();
  await page.getByText(/^1\. /).first().waitFor();
  row('1,000 posts, from tap to list', `${(performance.now() - opened).toFixed(0)} ms`);
  await page.close();
  await site.close();
};
