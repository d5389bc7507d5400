import type { Page } from '@playwright/test';
import { CODE, PASSWORD } from '../../service/world/demo';
import { expect, test } from '../journey';

const TORU = 'toru@hoshino.example';
const WRONG = 'This code is not right.';

const boxes = (page: Page) => page.getByRole('textbox', { name: 'Authentication required' });
const readCode = (page: Page) =>
  boxes(page).evaluateAll((inputs) => inputs.map((input) => (input as HTMLInputElement).value).join(''));

const paste = async (page: Page, text: string) => {
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  await page.evaluate((copied) => navigator.clipboard.writeText(copied), text);
  await page.keyboard.press('ControlOrMeta+V');
};

test('a code can be typed, mended and pasted; a wrong one makes room for the right one', async ({
  app,
  page,
  service,
}) => {
  const { control } = service;
  const submit = page.getByRole('button', { name: 'Submit' });
  await app.open();
  await app.signIn(TORU, PASSWORD);
  await expect(boxes(page).first()).toBeFocused();

  await page.keyboard.type('1x2345');
  await expect.poll(() => readCode(page)).toBe('12345');
  await submit.click();
  await expect(submit).toBeDisabled();
  await boxes(page).first().click();
  await expect(boxes(page).last()).toBeFocused();
  await page.keyboard.press('Backspace');
  await expect(boxes(page).nth(4)).toBeFocused();
  await page.keyboard.type('56');
  await expect.poll(() => readCode(page)).toBe('123456');
  expect(control.requests('POST /user_tfa_verify')).toEqual([]);
  await submit.click();
  await expect(page.getByText(WRONG)).toBeVisible();
  await expect(boxes(page).first()).toBeFocused();

  // As a Japanese mail may write it.
  await paste(page, '２４６ 810');
  await expect.poll(() => readCode(page)).toBe(CODE);
  control.fault({ request: 'POST /user_tfa_verify', drop: true, times: 1 });
  await submit.click();
  await expect.poll(() => control.requests('POST /user_tfa_verify')).toHaveLength(2);
  await expect(submit).toBeEnabled();
  expect(await readCode(page)).toBe(CODE);

  control.fault({ request: 'POST /user_tfa_verify', wait: true });
  await submit.dblclick();
  await expect(page.getByRole('button', { name: 'Back to login' })).toBeDisabled();
  control.release();
  await app.expectHome(TORU);
  expect(control.requests('POST /user_tfa_verify')).toHaveLength(3);
});

test('a signed-in member who owes a code gives it, or leaves without a word to the service', async ({
  app,
  page,
  service,
}) => {
  const { control, world } = service;
  const startOwing = async (isStranger = false) => {
    // The app leaves the tab first: at work, it would be told that its session has ended.
    await page.goto(
      await page
        .locator('script[src]')
        .first()
        .evaluate((script: HTMLScriptElement) => script.src),
    );
    for (const session of world.sessions) Object.assign(session, { owesCode: true, isStranger });
    await app.open();
  };
  await app.openAs(TORU);
  await app.expectHome(TORU);
  await startOwing();
  await expect(boxes(page).first()).toBeFocused();
  await page.keyboard.type('111111');
  await page.getByRole('button', { name: 'Submit' }).click();
  await expect(page.getByText(WRONG)).toBeVisible();
  await expect(boxes(page).first()).toBeFocused();
  await paste(page, CODE);
  await page.getByRole('button', { name: 'Submit' }).dblclick();
  await app.expectHome(TORU);
  await expect(boxes(page)).toHaveCount(0);
  expect(control.requests('POST /user_tfa_verify')).toHaveLength(2);

  await startOwing(true);
  await expect.poll(() => control.requests('GET /v1/spaces').length).toBeGreaterThan(2);
  await expect(boxes(page).first()).toBeFocused();
  await page.getByRole('button', { name: 'Logout' }).click();
  await app.expectSignedOut();
  expect(control.requests('POST /logout')).toEqual([]);
});
