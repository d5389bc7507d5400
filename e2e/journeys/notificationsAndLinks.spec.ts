/*
 * Checks where notifications and links lead in the browser build, and when an update is offered.
 * The phone is played by a settings object placed on the page before the app loads and by custom
 * events sent to the window later. Results are read from the address, the screen and the
 * registrations that the service received. What is to be there at the start has to be set up
 * before the app is opened; events come after it.
 */
import type { Page } from '@playwright/test';
import { ACCOUNT, PASSWORD } from '../../service/world/demo';
import { expect, test } from '../journey';

const EMMA = 'emma@hoshino.example';

/** What the phone that the browser plays would decide; see the app's platform layer. */
const playPhone = (page: Page, device: object) =>
  page.addInitScript((settings) => Object.assign(globalThis, { tallowmereDevice: settings }), device);

/**
 * The function runs in the browser and cannot see the test's variables, so name and detail are
 * handed over as one serialized argument.
 */
const notify = (page: Page, event: string, data: object) =>
  page.evaluate(([name, detail]) => dispatchEvent(new CustomEvent(name, { detail })), [event, data] as const);

/**
 * More than one such button can be in the document, and a click needs exactly one match; the last
 * is taken.
 */
const backButton = (page: Page) =>
  page.getByRole('button', { name: 'To navigate to previous screen' }).last();

const post = { spaceId: 'space_world', entityId: 'post_first_flush', entityType: 'publishPost' };
const conversation = { spaceId: 'space_world', entityId: 'c1', entityType: 'conversation' };

test('a notification that started the app leads to its record, once', async ({ app, page, service }) => {
  // An init script takes effect with the next page load, so this has to come before the app is
  // opened.
  await playPhone(page, {
    permissions: { notifications: 'granted' },
    launchNotification: { ...post, type: 'postShareToTikTok' },
  });
  await app.open();
  await app.signIn(ACCOUNT.mail, PASSWORD);
  // The notification's type decides the page within the post: with "postShareToTikTok" the address
  // ends in tiktok-share, while the same post without a type opens at its plain address further
  // below.
  await expect(page).toHaveURL(/\/space_world\/posts\/post_first_flush\/tiktok-share$/);
  await expect.poll(() => service.control.requests('POST /fcm_register')).toHaveLength(1);

  await backButton(page).click();
  await app.expectHome();
  // The device settings still hold the launch notification when Emma signs in, but it has been
  // used up: she has to land at home. Her registration is a second one with a different body, so
  // it does not repeat the first member's.
  await app.signOut();
  await app.signIn(EMMA, PASSWORD);
  await app.expectHome(EMMA);
  await expect.poll(() => service.control.requests('POST /fcm_register')).toHaveLength(2);
  expect(page.url()).not.toContain('post_first_flush');
  const [first, second] = service.control.requests('POST /fcm_register');
  expect(second.body).not.toEqual(first.body);
});

test('a notification moves the member only when they open it', async ({ app, page, service }) => {
  await playPhone(page, { permissions: { notifications: 'denied' } });
  await app.openAs(ACCOUNT.mail);
  await app.expectHome();
  // A notification that merely arrives must not move the member. One that is opened with an id
  // such as "../c2", which would climb out of its path in an address, must not either.
  await notify(page, 'tallowmere:push', conversation);
  await notify(page, 'tallowmere:push-opened', { ...conversation, entityId: '../c2' });
  await app.expectHome();
  await notify(page, 'tallowmere:push-opened', post);
  await expect(page).toHaveURL(/\/space_world\/posts\/post_first_flush$/);
  // The same holds away from home: neither an arriving notification nor an opened one without a
  // space may replace the post on the screen.
  await notify(page, 'tallowmere:push', conversation);
  await notify(page, 'tallowmere:push-opened', { ...conversation, spaceId: undefined });
  await expect(page).toHaveURL(/\/space_world\/posts\/post_first_flush$/);
  await backButton(page).click();
  await app.expectHome();
  expect(service.control.requests('POST /fcm_register')).toEqual([]);
});

test('a notification that is opened while the start has failed is kept', async ({ app, page, service }) => {
  await playPhone(page, { permissions: { notifications: 'denied' } });
  // With every request dropped the start cannot succeed. The notification is opened while "Try
  // again" is showing, so it has to be kept until the retry gets through.
  service.control.fault({ request: '*', drop: true });
  await app.openAs(ACCOUNT.mail);
  const tryAgain = page.getByRole('button', { name: 'Try again' });
  await expect(tryAgain).toBeVisible();
  await notify(page, 'tallowmere:push-opened', post);
  service.control.release();
  await tryAgain.click();
  await expect(page).toHaveURL(/\/space_world\/posts\/post_first_flush$/);
});

test('a link into a space waits for the sign-in, and is forgotten after the sign-out', async ({
  app,
  page,
}) => {
  await app.open('/space_world/posts/post_first_flush');
  await app.signIn(ACCOUNT.mail, PASSWORD);
  await expect(backButton(page)).toBeVisible();
  await expect(page).toHaveURL(/\/space_world\/posts\/post_first_flush$/);
  await backButton(page).click();
  await app.signOut();
  await expect(page).toHaveURL(/\/user\/login$/);
  // The second sign-in starts from the login page and has to end at home; a link kept from before
  // would lead to the post again.
  await app.signIn(ACCOUNT.mail, PASSWORD);
  await app.expectHome();
  expect(page.url()).not.toContain('post_first_flush');
});

test('a newer version is offered until it is declined, and a needed one always', async ({
  app,
  page,
  service,
}) => {
  // Changes the record that the service answers from. The app learns of it with its next request,
  // hence the reloads below.
  const offer = (updateStatus: string) =>
    Object.assign(service.world.appVersion, { updateStatus, latestVersion: { version: '2.0' } });
  const dialog = page.getByText('Update Tallowmere?');
  offer('UPDATE_AVAILABLE');
  await app.open();
  await page.getByRole('button', { name: 'Cancel' }).click();
  await expect(dialog).toBeHidden();

  // Listening starts before the reload, so a quick answer cannot be missed. Without waiting for
  // it, the dialog would count as hidden simply because the app had not asked yet.
  const answer = page.waitForResponse(/app-version-report/);
  await page.reload();
  await answer;
  await app.expectSignedOut();
  await expect(dialog).toBeHidden();

  // Declining the optional update must not silence a required one, which also offers no way to
  // cancel.
  offer('UPDATE_REQUIRED');
  await page.reload();
  await expect(page.getByText('Critical update required')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Cancel' })).toBeHidden();
  await expect(page.getByRole('button', { name: 'Update' })).toBeVisible();
});
