import { expect, test } from '../kitPage';

test('Japanese is composed while the network answers; a refused search takes nothing away', async ({
  kit,
}) => {
  const { page } = kit;
  await kit.open('Options: Instagram', { language: 'ja' });
  const value = async () => JSON.parse(await page.getByTestId('value').innerText());
  const field = (name: string) => page.getByRole('dialog').getByPlaceholder(name);
  await page.getByRole('checkbox', { name: 'タイアップ投稿ラベルを追加' }).click();
  await page.getByRole('button', { name: /^ブランドコンテンツ/ }).click();

  const search = field('ブランドコンテンツのパートナーを入力');
  await search.fill('茶');
  const keyboard = await kit.composer();
  await search.press('End');
  await keyboard.compose('みせ');
  await expect(page.getByRole('button', { name: '茶みせ_0' })).toBeVisible();
  await keyboard.compose('みせや');
  await expect(search).toHaveValue('茶みせや');
  await keyboard.fix('店');
  await expect(page.getByRole('button', { name: '茶店_0' })).toBeVisible();
  await expect(search).toHaveValue('茶店');
  await page.getByRole('button', { name: '茶店_0' }).click();
  await page.getByRole('button', { name: '茶店_1' }).click();
  await expect(page.getByRole('button', { name: '茶店_2' })).toBeDisabled();

  await search.fill('error');
  await expect(page.getByText('エラーが発生しました')).toBeVisible();
  await page.getByRole('button', { name: '削除' }).first().click();
  expect((await value()).brandedContentSponsors).toMatchObject([{ username: '茶店_1' }]);
});

test('Return that ends a Japanese word adds no name yet', async ({ kit }) => {
  const { page } = kit;
  await kit.open('Options: YouTube');
  await page.getByRole('button', { name: /^Video tags/ }).click();
  const field = page.getByRole('dialog').getByPlaceholder('Enter tags');
  await field.fill('green');
  await field.press('Enter');
  await expect(field).toHaveValue('');
  const keyboard = await kit.composer();
  await keyboard.compose('おちゃ');
  await field.dispatchEvent('keydown', { key: 'Enter', keyCode: 229, isComposing: true });
  await keyboard.fix('お茶');
  await expect(field).toHaveValue('お茶');
  await field.press('Enter');
  await expect(field).toHaveValue('');
  await expect(page.getByTestId('value')).toContainText('"youTubeTags":["お茶","green"]');
  // The next name can be typed at once.
  await expect(field).toBeFocused();
});
