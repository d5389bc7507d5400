import { ACCOUNT } from '../../service/world/demo';
import { expect } from '../journey';
import { everywhere } from '../phoneJourney';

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
