import { expect, test } from '../kitPage';

test('Japanese is composed without losing a character, also when the owner changes the text meanwhile', async ({
  kit,
}) => {
  await kit.open('Fields', { language: 'ja' });
  const field = kit.page.getByLabel('Reply');
  const held = kit.page.getByTestId('held-text');
  const { compose, fix } = await kit.composer();
  await field.click();
  for (const text of ['k', 'こ', 'こn', 'こん', 'こんn', 'こんに', 'こんにt', 'こんにち', 'こんにちは']) {
    await compose(text);
    await expect(field).toHaveValue(text);
  }
  await fix('こんにちは');
  await expect(held).toHaveText('こんにちは');

  await compose('せかい');
  // As an answer that arrives would: without taking the focus away.
  await kit.page.getByRole('button', { name: 'Add a signature' }).dispatchEvent('click');
  await expect(field).toHaveValue('こんにちはせかい');
  await fix('世界');
  await expect(field).toHaveValue('こんにちは世界');
  await expect(held).toHaveText('こんにちは世界');

  await kit.page.getByRole('button', { name: 'Add a signature' }).click();
  await expect(field).toHaveValue('こんにちは世界 Best regards');
});

test('a text over the limit is marked and kept, and the field is empty after sending', async ({ kit }) => {
  await kit.open('Fields');
  const field = kit.page.getByLabel('Reply');
  await field.click();
  await kit.page.keyboard.type('Twenty-five characters!!!');
  await expect(field).toHaveValue('Twenty-five characters!!!');
  await expect(kit.page.getByText('-5', { exact: true })).toBeVisible();
  await kit.page.getByRole('button', { name: 'Send', exact: true }).click();
  await expect(field).toHaveValue('');
});

test('a day and a time are chosen in the language of the app', async ({ kit }) => {
  await kit.open('Fields', { language: 'ja' });
  const { page } = kit;
  const point = page.getByTestId('point');
  const before = new Date((await point.textContent()) ?? '');
  await page.getByRole('button', { name: /^日付,/ }).click();
  await expect(page.getByText(/^\d{4}年\d{1,2}月$/)).toBeVisible();
  await page.getByText('15', { exact: true }).first().click();
  await expect(point).toHaveText(/^\d{4}-\d\d-15T\d\d:\d\d:00\.000Z$/);
  await page.getByRole('button', { name: /^時刻,/ }).click();
  await expect(page.getByText('キャンセル')).toBeVisible();
  await page.getByText('完了').click();
  const after = new Date((await point.textContent()) ?? '');
  expect([after.getHours(), after.getMinutes()]).toEqual([before.getHours(), before.getMinutes()]);
});

test('half past twelve that is typed stays on the side of noon that stands beside it', async ({ kit }) => {
  await kit.open('Fields');
  const { page } = kit;
  const time = page.getByRole('button', { name: /^Time,/ });
  await time.click();
  const sideOfNoon = (name: string) => page.getByRole('button', { name, exact: true });
  // The picker stays with typing from then on.
  await page.getByRole('button', { name: /Type the time/ }).click();
  await page.getByText('Cancel').click();
  for (const half of ['AM', 'PM']) {
    const [shown] = /[AP]M/.exec((await time.getAttribute('aria-label')) ?? '') ?? [];
    await time.click();
    // For a moment after it has opened, the picker takes every time for one of the afternoon.
    await expect(sideOfNoon(shown!)).toBeDisabled();
    if (half !== shown) await sideOfNoon(half).click();
    for (const [label, text] of [
      ['Hour', '12'],
      ['Minute', '30'],
    ] as const) {
      // With the focus, "01" becomes "1", and what was selected is not any more.
      await page.getByLabel(label).click();
      await page.getByLabel(label).fill(text);
    }
    await page.getByText('Done').click();
    await expect(time).toHaveAccessibleName(new RegExp(`12:30\\s${half}`));
  }
});
