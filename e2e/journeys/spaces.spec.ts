/*
 * Follows members into, between and out of their spaces: by the chooser, by links and
 * notifications, and when access or the session ends. The journeys set up the device and the
 * service first, then act through the page, and compare what is shown with the requests that
 * `control` has recorded. Some change `service.world` while the app runs, which the app finds out
 * when it next asks. Time that the app has to live through goes by with `app.pass`.
 */
import type { Page } from '@playwright/test';
import { drag, tapTwice } from '../drag';
import { type App, expect, test } from '../journey';

const EMMA = 'emma@hoshino.example';
const KENJI = 'kenji@hoshino.example';

const settingsTab = (page: Page) => page.getByRole('tab').last();
const openChooser = async (app: App) => {
  // Waits for a count that does not begin with 0: "Open (12)" will do, "Open (0)" will not. Thus
  // the press comes after the inbox has its numbers.
  await app.expectToSee(/^Open \([1-9]/);
  await settingsTab(app.page).hover();
  // In the app's own time: to a busy machine, a long press looks like a short one.
  await app.page.mouse.down();
  await app.pass(800);
  await app.page.mouse.up();
};
const expectSpace = (page: Page, name: string) => expect(page.getByRole('tab', { name })).toBeVisible();

/** What the device keeps of the member's last visit. */
const leaveIn = (page: Page, userId: string, spaceId: string) =>
  page.addInitScript(
    ([owner, spaces]) => {
      // The script runs again on each load. Without this check the reload would bring back World
      // Shop and wipe out the move to 東京店 that the journey wants to find again.
      if (localStorage.getItem('spaces')) return;
      localStorage.setItem('LOCAL_DATA_OWNER', owner);
      localStorage.setItem('spaces', spaces);
    },
    [JSON.stringify(userId), JSON.stringify({ currentItemId: spaceId })],
  );

test('a member starts in the space that they left, and moves to another one', async ({
  app,
  page,
  service,
}) => {
  const { control } = service;
  await leaveIn(page, 'emma', 'space_world');
  // The first request for the list of spaces fails, and the member must still arrive in the space
  // they left, without doing anything.
  control.fault({ request: 'GET /v1/spaces', drop: true, times: 1 });
  await app.openAs(EMMA);
  await expect(page.getByText('World Shop selected')).toBeVisible();

  await settingsTab(page).click();
  await page.getByRole('button', { name: 'World Shop' }).click();
  // Slow answers from the new space keep the move under way while the second of the two taps
  // lands.
  control.fault({ request: 'GET /v1/spaces/space_tokyo/*', wait: 300 });
  await tapTwice(page.getByRole('button', { name: '東京店' }));
  await expect(page.getByText('東京店 selected')).toBeVisible();
  await expect(page.getByRole('tab', { name: 'Engage' })).toHaveAttribute('aria-selected', 'true');
  await expect(page.getByText('Select space')).toBeHidden();
  await page.reload();
  await expectSpace(page, '東京店');

  await openChooser(app);
  await expect(page.getByText('Select space')).toBeVisible();
  // A long press opens the chooser over the current tab; unlike the short click above, it must not
  // lead to the settings.
  await expect(page.getByRole('tab', { name: 'Engage' })).toHaveAttribute('aria-selected', 'true');
  await expect(page.getByRole('button', { name: '東京店' })).toBeHidden();
  await page.getByRole('button', { name: 'World Shop' }).click();
  await expectSpace(page, 'World Shop');
  // One request belongs to the start in World Shop, the other to the return. It may come after the
  // tab is drawn, hence the poll.
  await expect.poll(() => control.requests('GET /v1/spaces/space_world/my_membership')).toHaveLength(2);
  // Three lists in all: the dropped one, its repeat and the one after the reload. Moving between
  // spaces asks for none.
  expect(control.requests('GET /v1/spaces')).toHaveLength(3);
});

test('a favorite space stands on top, unless the service refuses it; a search finds any', async ({
  app,
  page,
  service,
}) => {
  const { control } = service;
  await app.openAs(EMMA, '/space_tokyo');
  await openChooser(app);
  const row = page.getByRole('button', { name: 'World Shop', exact: true });
  const favorites = page.getByText('Favorite spaces');
  // Swipes the row of World Shop to the left and presses the action behind it, named "Favorite" or
  // "Favorited" by its state. A favorite has two rows, so the last one is used throughout. The
  // swipe is repeated as a whole until the action shows.
  const turn = async (name: string) => {
    const action = page.getByRole('button', { name: `${name}, World Shop`, exact: true }).last();
    // A sheet that still moves takes no swipe.
    await expect(async () => {
      await row.last().hover();
      await drag(row.last(), -140);
      await expect(action).toBeVisible({ timeout: 2_000 });
    }).toPass({ timeout: 30_000 });
    await action.click();
  };

  // While the answer is held, the favorite already has to stand on top. The release then delivers
  // the 500, and the heading must go again.
  control.fault({ request: 'PUT /v1/spaces/space_world', wait: true, status: 500, times: 1 });
  await turn('Favorite');
  await expect(favorites).toBeVisible();
  control.release();
  await expect(favorites).toBeHidden();

  await turn('Favorite');
  // One row stands under the favorites, the other in the list of all spaces.
  await expect(row).toHaveCount(2);
  await page.getByPlaceholder('Search...').fill('東京');
  // The search covers the favorites too: both rows of World Shop go, and the heading with them.
  await expect(row).toHaveCount(0);
  await expect(favorites).toBeHidden();
  await page.getByPlaceholder('Search...').fill('shop');
  await expect(row).toHaveCount(2);
  await expect(page.getByText('東京店', { exact: true })).toHaveCount(1);
  await turn('Favorited');
  await expect(row).toHaveCount(1);
  // The refused attempt counts as well: true with the 500, true accepted, then false for the
  // favorite taken back.
  expect(control.requests('PUT *').map(({ body }) => body)).toEqual(
    [true, true, false].map((isPinned) => ({ isPinned })),
  );
  await expectSpace(page, '東京店');
});

test('a space that forbids phones stays closed; its members go elsewhere or sign out', async ({
  app,
  page,
  service,
}) => {
  await leaveIn(page, 'kenji', 'space_clinic');
  await app.openAs(KENJI);
  await expect(page.getByText('Access Disabled')).toBeVisible();
  await page.getByRole('button', { name: 'Switch Space' }).click();
  await page.getByRole('button', { name: '東京店' }).click();
  await app.expectHome(KENJI);

  // Held for 800 ms, the tab opens the chooser as in `openChooser`, but here the time is real.
  await settingsTab(page).click({ delay: 800 });
  await page.getByRole('button', { name: 'Front Desk' }).click();
  await expect(page.getByText('Access Disabled')).toBeVisible();
  // Without `times` the fault stays, so no request to sign out gets through; the member must reach
  // the sign-in page all the same.
  service.control.fault({ request: 'POST /logout', drop: true });
  await page.getByRole('button', { name: 'Logout' }).click();
  await expect(page.getByLabel('Email')).toBeVisible();
});

test('a member without a space reads how to get one', async ({ app, page, service }) => {
  await app.openAs('nora@hoshino.example');
  await expect(page.getByText('Need Access')).toBeVisible();
  await expect(page.getByRole('link', { name: /^https:/ })).toBeVisible();
  // The held answer keeps "Logging out..." on the screen and gives the second click a chance to
  // send another request, which the count at the end rules out.
  service.control.fault({ request: 'POST /logout', wait: true });
  await page.getByRole('button', { name: 'Logout' }).dblclick();
  await expect(page.getByText('Logging out...')).toBeVisible();
  service.control.release();
  await expect(page.getByLabel('Email')).toBeVisible();
  expect(service.control.requests('POST /logout')).toHaveLength(1);
});

test('a member without a space is in as soon as somebody lets them in', async ({ app, page, service }) => {
  const nora = 'nora@hoshino.example';
  await app.openAs(nora);
  await expect(page.getByText('Need Access')).toBeVisible();
  // The app must ask for the spaces again by itself within this time. Nothing has changed yet, so
  // the notice stays.
  await app.pass(11_000);
  await expect.poll(() => service.control.requests('GET /v1/spaces').length).toBeGreaterThan(1);
  await expect(page.getByText('Need Access')).toBeVisible();

  const [member] = service.world.members.filter(({ userId }) => userId === 'nora');
  // The membership goes straight into the service's data. No touch follows: the next repeated
  // request alone has to bring the member in.
  member!.spaceMemberships.push({ spaceId: 'space_world', isAdmin: false });
  await app.pass(11_000);
  await app.expectHome(nora);
  await expectSpace(page, 'World Shop');
});

test('a member whose session ends in the middle of their work signs in again', async ({
  app,
  page,
  service,
}) => {
  await app.openAs(EMMA);
  await openChooser(app);
  await expect(page.getByText('Select space')).toBeVisible();
  service.control.expireSessions();
  // Whatever the inbox asks for next finds out.
  await app.pass(60_000);
  await expect(page.getByLabel('Email')).toBeVisible();
  // The open chooser must go with the session, or it would lie over the sign-in page.
  await expect(page.getByText('Select space')).toBeHidden();
});

test('a notification leads into its own space, whose record stays there', async ({ app, page }) => {
  await app.openAs(EMMA, '/space_tokyo');
  await expectSpace(page, '東京店');
  // Raises the event of an opened notification in the page. The post is the same each time; just
  // the space differs.
  const notify = (spaceId: string) =>
    page.evaluate((detail) => dispatchEvent(new CustomEvent('tallowmere:push-opened', { detail })), {
      spaceId,
      entityId: 'post_first_flush',
      entityType: 'publishPost',
    });
  await notify('space_world');
  await expect(page).toHaveURL(/\/space_world\/posts\/post_first_flush$/);
  await page.getByRole('button', { name: /previous screen/ }).click();
  // The way back from the post ends in the space of the notification, not in 東京店, where the member
  // was before.
  await expectSpace(page, 'World Shop');
  await settingsTab(page).click({ delay: 800 });
  await page.getByRole('button', { name: '東京店' }).click();
  await expect(page).toHaveURL(/\/space_tokyo\/dashboard/);

  // A notification for a space that is not the member's own must leave them where they are.
  await notify('space_of_others');
  await expect(page).toHaveURL(/\/space_tokyo\/dashboard/);
});

test('a conversation opens in its own space, whatever the link says; from a lost space the app leads on', async ({
  app,
  page,
  service,
}) => {
  // Any conversation of World Shop serves; the link below names the other space on purpose, and
  // the address has to be put right.
  const { id } = service.world.conversations.all().find(({ spaceId }) => spaceId === 'space_world')!;
  await app.openAs(EMMA, `/space_tokyo/conversations/${id}`);
  await expect(page).toHaveURL(new RegExp(`/space_world/conversations/${id}$`));
  await page.getByRole('button', { name: /previous screen/ }).click();
  await expectSpace(page, 'World Shop');

  // Groups are emptied along with the membership, so that neither still leads into World Shop.
  // What other memberships there are stay, and the app has to move on to one of them.
  for (const member of service.world.members.filter(({ userId }) => userId === 'emma')) {
    member.userGroups = [];
    member.spaceMemberships = member.spaceMemberships.filter(({ spaceId }) => spaceId !== 'space_world');
  }
  await app.pass(15_000);
  await expectSpace(page, '東京店');
  await expect(page).toHaveURL(/\/space_tokyo\/dashboard/);
});
