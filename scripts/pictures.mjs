// npx tsx scripts/pictures.mjs   takes the pictures of the README anew
import path from 'node:path';
import { chromium as browserType } from '@playwright/test';
import { drag } from '../e2e/drag.ts';
import { lookBeforeClicks } from '../e2e/lookBeforeClicks.ts';
import { startPageServer } from '../e2e/pageServer.ts';
import { PUSHER_KEY } from '../service/realtime.ts';
import { startService } from '../service/server.ts';
import { ACCOUNT, PASSWORD } from '../service/world/demo.ts';
import { chromium } from './lib/chromium.mjs';
import { exportPage } from './lib/exports.mjs';
import { root } from './lib/setup.mjs';

const SPACES = [
  '京都本店',
  'Tea School',
  'Gift sets 贈答品',
  '大阪店',
  'Wholesale',
  'Kyoto Matcha Lab',
  '名古屋店',
];

const POST =
  'The first flush is here. Picked by hand before sunrise, steamed within the hour, and on its way to you from today. 🍵';

const service = await startService();
const { world } = service;
for (const [index, name] of SPACES.entries()) {
  const photoUrl = index % 3 === 1 ? `http://localhost:${service.port}/pictures/${name}.svg` : undefined;
  world.spaces.push({ ...world.spaces[0], id: `space_${index}`, name, photoUrl });
}
world.pins.push({ userId: 'aiko', spaceId: 'space_world' }, { userId: 'aiko', spaceId: 'space_0' });

const site = await startPageServer(await exportPage(), () => ({
  BASE_DOMAIN: `localhost:${service.port}`,
  PUSHER_KEY,
  IS_BUILD: '1',
}));
const browser = await browserType.launch({ executablePath: await chromium() });

const visit = async (locale, colorScheme, walk) => {
  const viewport = { width: 390, height: 844 };
  const context = await browser.newContext({ locale, colorScheme, viewport, deviceScaleFactor: 2 });
  const page = await context.newPage();
  // The runner of this script wraps functions into one of its own, which the page lacks.
  await page.addInitScript('globalThis.__name = (it) => it');
  await page.addInitScript(lookBeforeClicks);
  await page.goto(site.address);
  await walk(page, async (name) => {
    await page.waitForTimeout(1_000);
    await page.getByText(/selected$|選択しました$/).waitFor({ state: 'hidden' });
    await page.screenshot({ path: path.join(root, 'docs/pictures', `${name}.png`), caret: 'initial' });
  });
  await context.close();
};

const signIn = async (page, mail) => {
  await page.locator('input').first().fill(mail);
  await page.locator('input').last().fill(PASSWORD);
  await page.locator('input').last().press('Enter');
};

const signedIn = (page) =>
  page.goto(`${site.address}/token_login?tokenId=${service.control.signIn(ACCOUNT.mail)}`);
const openInbox = async (page) => {
  await signedIn(page);
  await page.getByRole('tab').first().waitFor();
  await page.goto(`${site.address}/space_world/dashboard/engage`);
  await page.getByText('Amelia Walker').waitFor();
};

const openChooser = async (page) => {
  await page.getByRole('tab').last().click({ delay: 800 });
  // No row can be swiped while the sheet slides in.
  await page.waitForTimeout(1_000);
};

await visit('en-GB', 'light', async (page, take) => {
  await openInbox(page);
  await drag(page.getByText('Leo Costa').locator('../../..'), -180);
  await take('inbox');
  await page.getByRole('button', { name: 'Open menu' }).click();
  await take('folders');
});

await visit('en-GB', 'light', async (page, take) => {
  await openInbox(page);
  await page.getByText('Amelia Walker').click();
  await page.getByPlaceholder('Type your message here').waitFor();
  await take('conversation');
  await page.getByText('Tap here for more options').click();
  await page.getByText('Contact details').last().waitFor();
  await take('contact');
});

await visit('en-GB', 'light', async (page, take) => {
  const photo = await page.context().newPage();
  await photo.goto(`http://localhost:${service.port}/pictures/first-flush.svg`);
  const files = [{ name: 'tea.png', mimeType: 'image/png', buffer: await photo.screenshot() }];
  await photo.close();

  await openInbox(page);
  await page.getByRole('tab').nth(1).click();
  await page.getByText('Published').first().waitFor();
  await take('planner');
  await page.getByRole('button', { name: 'Create post' }).click();
  await page.getByRole('button', { name: 'Choose profiles' }).click();
  for (const name of ['Hoshino Tea Bristol', 'hoshino.tea']) {
    await page.getByText(name).filter({ visible: true }).last().click();
  }
  // Beside the sheet, which closes it.
  await page.mouse.click(195, 30);
  await page.getByRole('textbox').first().fill(POST);
  page.once('filechooser', (chooser) => chooser.setFiles(files));
  await page.getByText('Add media').click();
  await page.getByText('Image upload').click();
  await page.waitForTimeout(1_000);
  await page.getByRole('textbox').first().scrollIntoViewIfNeeded();
  await take('composer');
});

await visit('en-GB', 'light', async (page, take) => {
  await openInbox(page);
  await page.getByRole('tab').nth(1).click();
  await page.getByText('Needs approval').filter({ visible: true }).first().click();
  await page.getByText('Approve', { exact: true }).first().waitFor();
  await take('post');
});

await visit('ja-JP', 'dark', async (page, take) => {
  await signedIn(page);
  await page.getByText('林 浩二').first().waitFor();
  await take('inbox-ja');
  await page.getByText('林 浩二').first().click();
  await page.getByRole('textbox').last().waitFor();
  await take('conversation-ja');
});

await visit('en-GB', 'light', async (page, take) => {
  await page.locator('input').first().waitFor();
  await take('sign-in');
  await signIn(page, ACCOUNT.mail);
  await page.getByRole('tab').last().click();
  await take('settings');
  await openChooser(page);
  await drag(page.getByRole('button', { name: 'Tea School' }), -180);
  await take('spaces');
});

await browser.close();
await site.close();
await service.close();
