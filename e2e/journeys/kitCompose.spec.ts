import type { Page } from '@playwright/test';
import { expect, test } from '../kitPage';

const readForm = async (page: Page) =>
  JSON.parse(await page.getByTestId('form').innerText()) as { text: string; medias: string[]; link?: string };
const medias = async (page: Page) => (await readForm(page)).medias;

const addPicture = async (page: Page) => {
  await page.getByRole('button', { name: 'Add media' }).click();
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Image upload' }).click();
  await (await chooser).setFiles('docs/pictures/sign-in.png');
  await expect(page.getByRole('button', { name: 'Image upload' })).toBeHidden();
};

test('Japanese is composed while pictures arrive, which keep the order that the member gives them', async ({
  kit,
}) => {
  const { page } = kit;
  await kit.open('Writing a post');
  await addPicture(page);
  await addPicture(page);
  await page.getByPlaceholder("What's on your mind?").click();
  const keyboard = await kit.composer();
  await keyboard.compose('しんちゃ');
  await expect(page.getByRole('button', { name: 'Cancel' })).toHaveCount(0);
  await keyboard.fix('新茶');
  await expect.poll(() => readForm(page)).toMatchObject({ text: '新茶' });
  const before = await medias(page);
  expect(before).toHaveLength(7);

  const { x, y } = (await page.getByRole('img', { name: 'Picture 1', exact: true }).boundingBox())!;
  await page.mouse.move(x + 40, y + 40);
  await page.mouse.down();
  await page.waitForTimeout(400);
  await page.mouse.move(x + 100, y + 42, { steps: 5 });
  await page.mouse.move(x + 180, y + 44, { steps: 5 });
  await page.mouse.up();
  const [first, second, ...rest] = before;
  await expect.poll(() => medias(page)).toEqual([second, first, ...rest]);
});

test('an alternative text that was refused stays, and is kept once it is saved', async ({ kit }) => {
  const { page } = kit;
  await kit.open('Writing a post');
  const options = page.getByRole('button', { name: 'Media options' }).first();
  const text = page.getByRole('textbox', { name: 'Add alternate text' });
  const save = page.getByRole('button', { name: 'Save' });
  await options.click();
  await page.getByRole('button', { name: 'Edit Alt text' }).click();
  await expect(save).toBeDisabled();
  await text.fill('error');
  await save.click();
  await expect(page.getByText('An error occured')).toBeVisible();
  await expect(text).toHaveValue('error');
  await text.fill('A cup');
  await page.getByRole('button', { name: 'Generate alt text using AI' }).click();
  await expect(text).toHaveValue('A cup A cup of tea');
  await save.click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(page.getByRole('img', { name: 'A cup A cup of tea' })).toBeVisible();
});
