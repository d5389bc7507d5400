import type { Page } from '@playwright/test';
import { ACCOUNT } from '../../service/world/demo';
import { expect, test } from '../journey';
import { onPhones } from '../phoneJourney';

const REPLY = 'Type your message here';
const NOTE = 'Start typing @ to mention team members';
const PLACE = 'Type to search and add a location';

/** The steps that Tab takes until it is back where it began. Their texts can change meanwhile. */
const tabAround = async (page: Page) => {
  const focused = page.locator(':focus');
  await page.keyboard.press('Tab');
  const first = (await focused.elementHandle())!;
  const steps: string[] = [];
  do {
    steps.push(await focused.innerText());
    expect(steps.length).toBeLessThan(60);
    await page.keyboard.press('Tab');
  } while (!(await first.evaluate((element) => element === document.activeElement)));
  return steps;
};

test('without a mouse, a member opens folders and settles messages and notes', async ({
  app,
  page,
  service,
}) => {
  service.control.arrive({ spaceId: 'space_world', type: 'ig_dm', name: 'Uma', text: 'Hello' });
  await app.openAs(ACCOUNT.mail, '/space_world/dashboard/engage');
  const row = page.getByRole('button', { name: /^Unread, Uma Instagram, Direct message Hello/ });
  await expect(row).toBeVisible();

  const menu = page.getByRole('button', { name: 'Open menu' });
  await menu.press('Enter');
  await expect(page.locator(':focus')).toContainText('All conversations');
  const folders = await tabAround(page);
  expect(folders.length).toBeGreaterThan(10);
  expect(folders.join()).not.toContain('Uma');
  await page.keyboard.press('Escape');
  await expect(menu).toBeFocused();

  await row.press('Enter');
  const message = page.getByRole('group').filter({ hasText: 'Hello' });
  await message.press('Enter');
  const actions = page.getByRole('dialog', { name: 'Message actions' });
  await expect(actions).toBeFocused();
  expect((await tabAround(page)).join()).toMatch(/Copy text.*Tags/s);
  // Nobody closes a sheet before it stands.
  await app.pass(1_000);
  await app.closeSheet();
  await expect(message).toBeFocused();

  await page.getByRole('button', { name: 'Add note' }).press('Enter');
  await page.keyboard.type('A regular');
  await expect(page.getByRole('textbox', { name: NOTE })).toHaveValue('A regular');
  await page.getByRole('button', { name: /^Send/ }).press('Enter');
  const note = page.getByRole('group').filter({ hasText: 'A regular' });
  await expect(page.getByRole('textbox', { name: NOTE })).toHaveValue('');
  await expect(page.getByRole('textbox', { name: NOTE })).not.toBeFocused();
  await page.getByRole('button', { name: 'Public reply' }).press('Enter');
  await expect(page.getByRole('textbox', { name: REPLY })).toBeFocused();
  await note.press('Enter');
  await page.getByRole('button', { name: 'Delete' }).press('Enter');
  await expect(note).toHaveCount(0);
  expect(service.control.requests('POST /v1/conversations/*/send')).toEqual([]);
});

test('the focus returns from a sheet whose field had it, also from one that is closed at once', async ({
  app,
  page,
}) => {
  await app.openAs(ACCOUNT.mail, '/space_world/compose');
  const profiles = page.getByRole('button', { name: 'Choose profiles' });
  await profiles.press('Enter');
  await app.closeSheet();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(profiles).toBeFocused();
  await profiles.press('Enter');
  await app.tap('Hoshino Tea Bristol');
  await app.closeSheet();

  const location = page.getByRole('button', { name: PLACE });
  await location.press('Enter');
  await expect(page.getByPlaceholder(PLACE)).toBeFocused();
  await app.closeSheet();
  await expect(location).toBeFocused();
});

test('Enter follows a link', async ({ app, page }) => {
  await app.open();
  await page.getByRole('link', { name: 'Forgot password?' }).press('Enter');
  await app.expectToSee('Reset your password');
});

onPhones('the keyboard comes with what was asked for to be written', async (phone, service) => {
  const id = service.control.arrive({ spaceId: 'space_world', type: 'ig_dm', name: 'Uma', text: 'Hello' });
  await phone.openAs(ACCOUNT.mail, `/space_world/conversations/${id}`);
  await phone.tap('Add note');
  await phone.expectAboveKeyboard(NOTE);
  await phone.hideKeyboard();
  await phone.tap('Public reply');
  await phone.expectAboveKeyboard(REPLY);

  await phone.openAs(ACCOUNT.mail, '/space_world/compose');
  await phone.tap('Choose profiles');
  await phone.tap('Hoshino Tea Bristol');
  await phone.closeSheet();
  await phone.tap(PLACE);
  await phone.expectAboveKeyboard(PLACE);
});
