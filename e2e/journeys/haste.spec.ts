import { ACCOUNT } from '../../service/world/demo';
import { expect, test } from '../journey';
import { everywhere, onPhones } from '../phoneJourney';

/** Waits for Priya's yes, then for Aiko's. */
const ASKED = 'post_en_319';
const PRIYA = 'priya@hoshino.example';
const APPROVE = 'POST /v1/publish_posts/*/approve';

everywhere('a finger on its way to the tags does not approve the post', async (member, service) => {
  await member.openAs(PRIYA, `/space_world/posts/${ASKED}`);
  await member.expectToSee('Post tags');
  await member.pass(1_000);
  // The approvers come in above, and "Approve" moves to where the tags were.
  await member.tapInHaste('See more', 'Add');
  await member.expectToSee(/see less/i);
  await member.pass(1_000);
  expect(service.control.requests(APPROVE)).toEqual([]);
  await member.tap('Approve');
  await expect.poll(() => service.control.requests(APPROVE).length).toBe(1);
});

everywhere('a finger on its way to the tags does not choose that a post goes out at once', async (member) => {
  await member.openAs(ACCOUNT.mail, '/space_world/compose');
  await member.tap('Next');
  await member.expectToSee('Scheduling options');
  await member.pass(1_000);
  await member.tapInHaste('Schedule by category', 'Add');
  await member.expectToSee('Select category');
  await member.expectNotToSee('Send now');
});

everywhere('a double tap on the day of a post does not choose that it goes out at once', async (member) => {
  await member.openAs(ACCOUNT.mail, '/space_world/compose');
  await member.tap('Next');
  await member.tap('Custom time');
  await member.tap(/^Date, /);
  await member.pass(1_000);
  await member.tap('Next month');
  await member.pass(1_000);
  // Over "Immediately", on every page of the calendar.
  await member.tapInHaste('1', '1');
  await member.pass(1_000);
  await member.expectToSee('Schedule');
  await member.expectNotToSee('Send now');
});

everywhere('a double tap on the menu opens no other folder', async (member, service) => {
  const asked = () => service.control.requests('POST *engage_conversations_search').length;
  await member.openAs(ACCOUNT.mail, '/space_world');
  await member.expectToSee('All conversations');
  await member.pass(1_000);
  const before = asked();
  await member.tapInHaste('Open menu', 'Open menu');
  await member.pass(1_000);
  await member.expectToSee('All conversations');
  expect(asked()).toBe(before);
});

everywhere('the news of a failure moves nothing that can be tapped', async (member, service) => {
  const { control } = service;
  await member.openAs(PRIYA, `/space_world/posts/${ASKED}`);
  await member.expectToSee('Post tags');
  control.fault({ request: APPROVE, wait: true, status: 422, times: 1 });
  await member.pass(1_000);
  await member.tap('Approve');
  await expect.poll(() => control.waiting).toBe(1);
  await member.tap('To navigate to previous screen');
  await member.openTab(1);
  await member.expectToSee(/^View more posts/);
  await member.pass(1_000);
  await member.tap(/^Hoshino Tea/);
  await member.expectToSee('Post tags');
  await member.pass(1_000);
  const place = await member.placeOf('Add');
  control.release();
  await member.expectToSee(/^Check /);
  expect(await member.placeOf('Add')).toEqual(place);
});

everywhere('a double tap on what opens a sheet chooses nothing in it', async (member, service) => {
  const held = service.world.conversations.get('conversation_en_1')!;
  const { state, assignedTo } = held;
  await member.openAs(ACCOUNT.mail, `/space_world/conversations/${held.id}`);
  for (const action of [/^Snooze/, /^Assign conversation/]) {
    await member.tap('More conversation actions');
    await member.pass(1_000);
    await member.tapInHaste(action, action);
    await member.pass(1_000);
    expect([held.state, held.assignedTo]).toEqual([state, assignedTo]);
    await member.open(`/space_world/conversations/${held.id}`);
  }
});

test('a row that slides away below a finger is not chosen', async ({ app, page, service }) => {
  const { id } = service.world.posts.where(
    ({ state, spaceId }) => state === 'SCHEDULED' && spaceId === 'space_world',
  )[0]!;
  await app.openAs(ACCOUNT.mail, `/space_world/posts/${id}`);
  await app.tap('Select option');
  await app.expectToSee('Recall post');
  await app.pass(1_000);
  const row = await app.placeOf('Recall post');
  const browser = await page.context().newCDPSession(page);
  await app.touch({ x: row.x, y: 200 });
  await browser.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [row] });
  await page.waitForFunction(
    ({ x, y }) => !document.elementFromPoint(x, y)?.textContent?.includes('Recall'),
    row,
  );
  await browser.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  await app.expectNotToSee('Recall post');
  await app.pass(1_000);
  expect(service.control.requests('POST /v1/publish_posts/*/recall')).toEqual([]);
});

onPhones(
  'whoever closes a conversation that a colleague has just closed does not open it',
  async (member, service) => {
    const held = service.world.conversations.get('conversation_en_1')!;
    await member.openAs(ACCOUNT.mail, `/space_world/conversations/${held.id}`);
    const button = await member.placeOf('Closed');
    await member.pass(1_000);
    service.control.act('emma@hoshino.example', `PATCH /v1/conversations/${held.id}`, { state: 'CLOSE' });
    await member.expectToSee('Open');
    await member.touch(button);
    await member.pass(1_000);
    expect(held.state).toBe('CLOSE');
    await member.tap('Open');
    await expect.poll(() => held.state).toBe('OPEN');
  },
);
