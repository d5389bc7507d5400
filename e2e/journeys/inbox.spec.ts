import type { Service } from '../../service/server';
import { ACCOUNT } from '../../service/world/demo';
import { drag } from '../drag';
import { expect, test } from '../journey';
import { everywhere, onPhones } from '../phoneJourney';

const INBOX = '/space_world/dashboard/engage';
const LIST = 'POST /v1/spaces/space_world/engage/nav_folder_items/*/conversations';
const PATCH = 'PATCH /v1/conversations/*';

/** Customers with names that nobody else bears; the last one stands on top. */
const arrive = (service: Service, ...names: string[]) =>
  names.map((name) =>
    service.control.arrive({ spaceId: 'space_world', type: 'ig_dm', name, text: `It is me, ${name}` }),
  );

everywhere('a folder from a link stands first, and another one comes from the drawer', async (member) => {
  await member.openAs(ACCOUNT.mail, `${INBOX}/engage_inboxes/inbox_wholesale`);
  await member.expectToSee('Cafés & wholesale');
  await member.tap(/menu/i);
  await member.tap(/^Orders & delivery/);
  await member.expectToSee('Orders & delivery');
  await member.expectToSee(/^Open \(\d{3}\)/);
});

test('a conversation that is closed leaves at once, and comes back to its place when that is refused', async ({
  app,
  page,
  service,
}) => {
  const { control } = service;
  arrive(service, 'Vera', 'Uma', 'Tess');
  await app.openAs(ACCOUNT.mail, INBOX);
  const names = page.getByText(/^(Vera|Uma|Tess)$/);
  const close = async (name: string) => {
    await drag(page.getByText(name, { exact: true }), -160);
    // A second tap must not open the conversation that moves up below the finger.
    await page.getByRole('button', { name: `Closed, ${name}` }).dblclick();
  };
  await expect(names).toHaveText(['Tess', 'Uma', 'Vera']);
  control.fault({ request: PATCH, status: 403, body: { title: 'Not yours to close' }, wait: true, times: 1 });
  await close('Uma');
  await close('Vera');
  await expect(names).toHaveText(['Tess']);
  control.release();
  await expect(page.getByText('Not yours to close')).toBeVisible();
  await expect(names).toHaveText(['Tess', 'Uma']);
});

test('an inbox that cannot be loaded says so, and a refused refresh keeps what is there', async ({
  app,
  page,
  service,
}) => {
  const { control } = service;
  arrive(service, 'Uma');
  control.fault({ request: LIST, drop: true, times: 2 });
  await app.openAs(ACCOUNT.mail, INBOX);
  await page.getByRole('button', { name: 'Try again' }).click();
  const uma = page.getByText('Uma', { exact: true });
  await expect(uma).toBeVisible();

  arrive(service, 'Tess');
  control.fault({ request: LIST, status: 500, body: { title: 'Back in a minute' } });
  await drag(uma, 0, 200);
  await expect(page.getByText('Back in a minute')).toBeVisible();
  await expect(uma).toBeVisible();
  control.release();
  await drag(uma, 0, 200);
  await expect(page.getByText(/^(Tess|Uma)$/)).toHaveText(['Tess', 'Uma']);

  // A page that is refused further down does not look like the end, and comes by itself.
  control.fault({ request: LIST, status: 500 });
  const tryAgain = page.getByRole('button', { name: 'Try again' });
  await expect(async () => {
    await page.mouse.wheel(0, 3_000);
    await expect(tryAgain).toBeInViewport({ timeout: 500 });
  }).toPass();
  control.release();
  await app.pass(10_000);
  await expect(tryAgain).toBeHidden();
});

test('new conversations wait behind their button, and colleagues show in the row where they are', async ({
  app,
  page,
  service,
}) => {
  const { control } = service;
  const [id] = arrive(service, 'Uma');
  await app.openAs(ACCOUNT.mail, INBOX);
  await expect(page.getByText('It is me, Uma')).toBeVisible();
  await app.pass(2_500);
  const emma = control.join('emma@hoshino.example', 'presence-s_space_world');
  const collide = (collisionType: number) =>
    emma.say('client-collision-update', { conversationId: id, collisionType });
  await expect(async () => {
    collide(2);
    await expect(page.getByText(/^Emma.* is typing/)).toBeVisible({ timeout: 500 });
  }).toPass();

  arrive(service, 'Tess');
  await app.pass(11_000);
  await expect(page.getByText('Tess', { exact: true })).toBeHidden();
  const uma = page.getByText('Uma', { exact: true });
  await uma.hover();
  await page.mouse.wheel(0, 900);
  await expect(uma).not.toBeInViewport();
  await page.getByRole('button', { name: '1 New Conversation' }).dblclick();
  await expect(page.getByText('Tess', { exact: true })).toBeInViewport();
  await expect(page.getByText(/^(Tess|Uma)$/)).toHaveText(['Tess', 'Uma']);
  control.act('emma@hoshino.example', `PATCH /v1/conversations/${id}`, { state: 'CLOSE' });
  await expect(uma).toBeHidden();
});

test('a press opens the conversation that was touched, though the rows move below the finger', async ({
  app,
  page,
  service,
}) => {
  const [vera, uma, tess] = arrive(service, 'Vera', 'Uma', 'Tess');
  await app.openAs(ACCOUNT.mail, INBOX);
  const names = page.getByText(/^(Vera|Uma|Tess)$/);
  const browser = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    browser.send('Input.dispatchTouchEvent', { type, touchPoints });

  await expect(names).toHaveText(['Tess', 'Uma', 'Vera']);
  const { x, y } = (await page.getByText('Uma', { exact: true }).boundingBox())!;
  await touch('touchStart', { x, y });
  service.control.write(vera, { text: 'Is anybody there?' });
  await app.pass(11_000);
  await expect(names).toHaveText(['Vera', 'Tess', 'Uma']);
  await touch('touchEnd');
  await expect(page).toHaveURL(new RegExp(`${uma}$`));

  await page.getByRole('button', { name: /previous screen/ }).click();
  await page.mouse.move(x, y);
  await page.mouse.down();
  service.control.write(uma, { text: 'It is me again' });
  await app.pass(11_000);
  await expect(names).toHaveText(['Uma', 'Vera', 'Tess']);
  await page.mouse.up();
  await expect(page).toHaveURL(new RegExp(`${tess}$`));

  // A page that opens below the finger stays: the list that was touched is out of sight.
  await page.goBack();
  await expect(names).toHaveText(['Uma', 'Vera', 'Tess']);
  await page.mouse.down();
  await page.goForward();
  await expect(page.getByRole('textbox', { name: 'Type your message here' })).toBeVisible();
  await page.mouse.up();
  await app.pass(1_000);
  await expect(page).toHaveURL(new RegExp(`${tess}$`));
});

test('nothing of a space shows in the next one, however late it comes', async ({ app, page, service }) => {
  const { control } = service;
  arrive(service, 'Uma');
  control.fault({ request: LIST, wait: true });
  await app.openAs(ACCOUNT.mail, INBOX);
  await expect.poll(() => control.requests(LIST).length).toBeGreaterThan(0);
  await expect(page.getByRole('button', { name: 'Open', exact: true })).toBeVisible();
  await page.getByRole('tab').last().click({ delay: 800 });
  await page.getByRole('button', { name: '東京店' }).click();
  await expect(page.getByText('Open (320)')).toBeVisible();
  control.release();
  await app.pass(1_000);
  await expect(page.getByText('Open (320)')).toBeVisible();
  await expect(page.getByText('Uma', { exact: true })).toBeHidden();
});

test('the list is found as it was left, one row at a time stands open, and keys begin at the page', async ({
  app,
  page,
  service,
}) => {
  await app.openAs(ACCOUNT.mail, INBOX);
  await expect(page.getByText(/^Open \([1-9]/)).toBeVisible();
  await page.keyboard.press('Tab');
  await expect(page.getByRole('button', { name: 'Open menu' })).toBeFocused();

  const kinds = page.getByText('Comment', { exact: true });
  const expectOpen = (...open: boolean[]) =>
    expect
      .poll(async () => {
        const places = await Promise.all(open.map((_isOpen, i) => kinds.nth(i).boundingBox()));
        return places.map((place) => place!.x + place!.width < 300);
      })
      .toEqual(open);
  await drag(kinds.nth(0), -160);
  await expectOpen(true, false);
  await drag(kinds.nth(1), -160);
  await expectOpen(false, true);
  await page.mouse.wheel(0, 100);
  await expectOpen(false, false);

  await page.mouse.wheel(0, 800);
  await app.pass(2_500);
  arrive(service, 'Uma', 'Tess', 'Vera');
  await app.pass(11_000);
  await expect(page.getByRole('button', { name: '3 New Conversations' })).toBeVisible();
  const row = page.getByText('Sofia Hughes', { exact: true });
  // The list has hardly come to rest when its row is pressed.
  const before = await row.evaluate((name) => {
    let list = name.parentElement!;
    while (getComputedStyle(list).overflowY !== 'auto') list = list.parentElement!;
    list.scrollTop += 100;
    (name as HTMLElement).click();
    return name.getBoundingClientRect().y;
  });
  await page.getByRole('button', { name: /previous screen/ }).click();
  await expect.poll(async () => (await row.boundingBox())?.y).toBeCloseTo(before, -1);

  // More rows come in at the end while the list is on its way to the top.
  service.control.fault({ request: LIST, wait: true });
  await row.hover();
  await expect(async () => {
    await page.mouse.wheel(0, 3_000);
    await expect.poll(() => service.control.waiting, { timeout: 500 }).toBe(1);
  }).toPass();
  await page.getByRole('tab', { name: 'Engage' }).click();
  service.control.release();
  await expect(kinds.first()).toBeInViewport();
});

onPhones('a swipe closes a conversation of the inbox', async (phone, service) => {
  const [id] = arrive(service, 'Uma');
  await phone.openAs(ACCOUNT.mail, INBOX);
  await phone.swipe('It is me, Uma', -160);
  await phone.tap('Closed, Uma');
  await phone.expectNotToSee('Uma');
  const changed = () => service.control.requests(PATCH).map(({ path }) => path);
  await expect.poll(changed).toEqual([`/v1/conversations/${id}`]);
});
