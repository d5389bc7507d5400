import type { Page } from '@playwright/test';
import { expect, test } from '../kitPage';

const openPicker = (page: Page) => page.getByRole('button', { name: 'Select media' }).click();
const row = (page: Page, name: string) => page.getByRole('button', { name });
const tiles = (page: Page) => page.getByRole('button', { name: /^Picture \d+$/ });
const attached = (page: Page) => page.getByRole('img', { name: /^Picture 1\d\d$/ });

test('a picture of the device is uploaded, also while the member is somewhere else', async ({ kit }) => {
  const { page } = kit;
  await kit.open('Media');
  await openPicker(page);
  const chooser = page.waitForEvent('filechooser');
  await row(page, 'Image upload').click();
  await (await chooser).setFiles('docs/pictures/sign-in.png');
  await expect(row(page, 'Image upload')).toBeHidden();
  await page.getByRole('button', { name: 'Leave' }).click();
  await page.getByRole('button', { name: 'Return' }).click();
  await expect(attached(page)).toHaveCount(1);
  await expect(row(page, 'Cancel')).toBeHidden();
});

test('a free picture is searched, chosen, refused by the service and tried again', async ({ kit }) => {
  const { page } = kit;
  await kit.open('Media');
  await openPicker(page);
  await row(page, 'Free images').click();
  await page.getByRole('dialog', { name: 'Free images' }).getByRole('textbox').fill('tea');
  await page.getByRole('button', { name: 'tea 2, unsplash' }).click();
  await page.getByRole('button', { name: 'Select', exact: true }).click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await row(page, 'Retry').click();
  await expect(attached(page)).toHaveCount(1);
});

test('a medium of the space is attached at once', async ({ kit }) => {
  const { page } = kit;
  await kit.open('Media');
  await openPicker(page);
  await row(page, 'Asset manager').click();
  await tiles(page).first().click();
  await page.getByRole('button', { name: 'Select', exact: true }).click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(page.getByRole('img', { name: 'Picture 1', exact: true })).toBeVisible();
});
