import { countRowDraws, countSettledRowDraws } from '../bench/kitBench';
import { expect, test } from '../kitPage';

test('10,000 members are searched while typing, with few rows on the page', async ({ kit }) => {
  await kit.open('Long lists');
  const { page } = kit;
  const rows = page.getByRole('button', { name: /^Member/ });
  await expect(rows.first()).toBeVisible();
  expect(await rows.count()).toBeLessThan(120);

  const before = await countSettledRowDraws(page);
  await page.getByRole('button', { name: 'Rename one' }).click();
  await expect(page.getByText('Member 3!')).toBeVisible();
  expect((await countRowDraws(page)) - before, 'rows drawn again for one renamed member').toBe(1);
  await rows.nth(4).click();
  await expect(page.getByTestId('chosen')).toHaveText('Chosen: 1');
  expect((await countRowDraws(page)) - before, 'rows drawn again for one choice').toBe(2);

  await page.getByRole('button', { name: 'Select all' }).click();
  await expect(page.getByTestId('chosen')).toHaveText('Chosen: 10000');
  await page.getByPlaceholder('Search...').click();
  await page.keyboard.type('member 9999');
  await expect(rows).toHaveCount(1);
  await expect(page.getByRole('button', { name: 'Select all' })).toHaveCount(0);
  await rows.first().click();
  await expect(page.getByTestId('chosen')).toHaveText('Chosen: 9999');
});

test('the agenda opens on today, follows a drag and comes back, and the month unfolds', async ({ kit }) => {
  await kit.open('Calendar');
  const { page } = kit;
  const date = page.getByTestId('date');
  const today = (await date.textContent()) ?? '';
  const day = new Intl.DateTimeFormat('en-US', {
    weekday: 'short',
    month: 'short',
    day: 'numeric',
    timeZone: 'UTC',
  }).format(Date.parse(today));
  await expect(page.getByRole('heading', { name: day, exact: true })).toBeInViewport();
  await page.mouse.move(200, 600);
  for (let turn = 0; turn < 6; turn++) await page.mouse.wheel(0, 200);
  await expect(date).not.toHaveText(today);
  await page.getByText('Today', { exact: true }).click();
  await expect(date).toHaveText(today);

  const handle = page.getByRole('button', { name: 'Show the month or the week' });
  const getBottom = async () => (await handle.boundingBox())?.y ?? 0;
  const weekBottom = await getBottom();
  await handle.click();
  await expect.poll(getBottom).toBeGreaterThan(weekBottom + 100);
});
