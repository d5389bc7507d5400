/*
 * Follows a conversation from the ways into it (list, notification, link, project section) through
 * settling and replying to the way out again. The tests change the service's world behind the
 * app's back, or hold its answers, and then check where the member ends up. Two rules recur: a
 * conversation that is gone or settled leads back to the tabs, but a started reply keeps the
 * member where they are. The project journey has no path of taps to its screen, so it reaches into
 * the page's store and navigation instead.
 */
import type { Page } from '@playwright/test';
import type { NavigationProp } from '@react-navigation/native';
import type { SpaceStackParamList } from '../../src/screens/routes';
import { engageInboxSectionRecentQuery } from '../../src/shared/utils/inboxQueries';
import { projectSectionsActions } from '../../src/store/projects/projectSections/actions';
import { expect, test } from '../journey';
import { everywhere, onPhones } from '../phoneJourney';
import { installPageTools, type PageTools } from '../storeOfPage';

const EMMA = 'emma@hoshino.example';
const UPDATED = 'Conversation updated successfully.';
const REPLY = 'Type your message here';
const linkTo = (id: string) => `/space_world/conversations/${id}`;

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();

everywhere('a conversation opens from the list, and back leads to the list', async (member, service) => {
  const arrival = { spaceId: 'space_world', type: 'ig_dm', name: 'Vera', text: 'Is the shop open today?' };
  const id = service.control.arrive(arrival);
  await member.openAs(EMMA, '/space_world/dashboard/engage');
  await member.tap('Vera');
  await member.expectToSee('Tap here for more options');
  await member.expectToSee('Is the shop open today?');
  // Opening the conversation marks it as read without a further tap. Polling is needed because
  // that request may still be under way when the text shows.
  await expect.poll(() => service.world.conversations.get(id)!.readBy.size).toBe(1);
  await member.tap('To navigate to previous screen');
  await member.expectTabs(3);
  await member.expectToSee('Vera');
  await member.tap('Vera');
  await member.tap('Closed');
  await member.expectToSee('Conversation updated successfully.');
  // No tap on back comes before this: closing the conversation leads to the list by itself.
  await member.expectTabs(3);
  expect(service.world.conversations.get(id)!.state).toBe('CLOSE');
});

onPhones('a notification opens its conversation, and back leads to the inbox', async (phone, service) => {
  const data = { spaceId: 'space_world', entityType: 'conversation', entityId: 'conversation_en_1500' };
  const { contactIds } = service.world.conversations.get(data.entityId)!;
  await phone.openAs(EMMA);
  await phone.expectHome(EMMA);
  await phone.receiveNotification(data, { isTapped: true });
  await phone.expectToSee('Tap here for more options');
  await phone.expectToSee(service.world.contacts.get(contactIds[0])!.name!);
  await phone.tap('To navigate to previous screen');
  await phone.expectTabs(3);
});

test('what a member settles in the header, the service holds', async ({ app, page, service }) => {
  const held = service.world.conversations.get('conversation_en_1')!;
  await app.openAs(EMMA, linkTo(held.id));
  // The action is a pattern because its label also carries the current value: once Oliver is
  // assigned, his name follows "Assign conversation".
  const choose = async (action: RegExp, choice: string) => {
    // Right after a choice, a tap would count as the second half of a double one.
    await app.pass(1_000);
    await press(page, 'More conversation actions');
    await app.tap(action);
    await app.tap(choice);
  };
  await choose(/^Assign conversation/, 'Oliver Bennett');
  await expect.poll(() => held.assignedTo).toBe('oliver');
  // The service knows it before the page does.
  await choose(/^Assign conversation.*Oliver Bennett/, 'Oliver Bennett');
  // Choosing the member who is already assigned takes the assignment away, from "oliver" to null.
  await expect.poll(() => held.assignedTo).toBe(null);

  const title = 'Too much to read.';
  // Both failures have to be used up before a summary can come. "Retry", passed as the choice
  // below, is what the failed summary offers.
  service.control.fault({ request: 'GET *summarize', status: 503, body: { title }, times: 2 });
  await choose(/^Generate summary/, 'Retry');
  await app.expectToSee(/The team has answered/);
  await press(page, 'Copy');

  await choose(/^Snooze/, 'Custom');
  await page.getByText('Next', { exact: true }).click();
  await press(page, 'Done');
  await expect.poll(() => held.state).toBe('SNOOZED');
  // Compared with the service's clock, as the test's time need not be that of the machine.
  expect(Date.parse(held.snoozedUntil!)).toBeGreaterThan(service.clock.now());
  await app.expectToSee(UPDATED);
  await expect(page).toHaveURL(/engage|space_world$/);
});

test('a conversation that is not there leads back and says so, also when it goes while it is read', async ({
  app,
  page,
  service,
}) => {
  const gone = 'This conversation does not exist.';
  await app.openAs(EMMA, linkTo('nobody'));
  await app.expectTabs(3);
  await app.expectToSee(gone);
  // Lets the first notice disappear. Otherwise the same words, expected again below, could be
  // found before the second conversation is gone.
  await app.pass(10_000);
  await app.expectNotToSee(gone);

  await app.tap('Leo Costa');
  await app.pass(3_000);
  // Forgotten first, cut off second: whatever the app reads after the break finds the conversation
  // missing.
  service.control.forget('conversation_en_1');
  service.control.realtime.cut();
  await app.expectToSee(gone);
  await expect(page).not.toHaveURL(/conversations/);
});

everywhere('nobody is taken away from a reply whose conversation goes meanwhile', async (member, service) => {
  await member.openAs(EMMA, linkTo('conversation_en_1'));
  await member.type(REPLY, 'The blue tin, then.');
  await member.pass(3_000);
  service.control.forget('conversation_en_1');
  service.control.realtime.cut();
  await member.expectToSee('This conversation does not exist.');
  // Leaving could also come late, so the reply is looked for again well after the notice.
  await member.pass(10_000);
  await member.expectField(REPLY, 'The blue tin, then.');
});

test('an answer that comes after the member has gone on changes no screen', async ({
  app,
  page,
  service,
}) => {
  await app.openAs(EMMA, '/space_world');
  await app.tap('Leo Costa');
  // Holds the answer to closing until the member is in another conversation. The double click must
  // still make only one request.
  service.control.fault({ request: 'PATCH /v1/conversations/*', wait: true });
  await page.getByRole('button', { name: 'Closed', exact: true }).dblclick();
  await press(page, 'To navigate to previous screen');
  await app.tap('Amelia Walker');
  await expect(page).toHaveURL(/conversation_long$/);
  service.control.release();
  await app.expectToSee(UPDATED);
  // Checked after the notice, because only then has the late answer been handled and had its
  // chance to navigate.
  await expect(page).toHaveURL(/conversation_long$/);
  expect(service.control.requests('PATCH /v1/conversations/*')).toHaveLength(1);
});

/** Opens a conversation of a project's inbox, without the way through the planner. */
const openFromProject = async (page: Page, conversationId: string) => {
  const section = { projectId: 'project_spring', sectionId: 'project_spring_engageInbox' };
  const listing = { ...section, query: engageInboxSectionRecentQuery(), limit: 50 };
  // The function runs inside the page and cannot see the test's variables, so the action and the
  // route parameters are built outside and passed in as plain data.
  await page.evaluate(
    ([list, params]) => {
      const tools = globalThis as unknown as PageTools;
      // Dispatched before navigating, so that the section's listing is already requested when the
      // conversation opens.
      tools.findDispatch()(list);
      // Looks for props that hold both a navigation and the route "Dashboard", so the dashboard
      // has to be mounted before this helper is called.
      const { navigation } = tools.findProps(
        ({ navigation, route }) =>
          navigation && (route as { name: string } | undefined)?.name === 'Dashboard',
      );
      (navigation as NavigationProp<SpaceStackParamList>).navigate('ConversationDetail', params);
    },
    [projectSectionsActions.fetchSectionConversations(listing), { conversationId, section }] as const,
  );
};

test('in a project a conversation is settled within the rights that the section grants', async ({
  app,
  page,
  service,
}) => {
  // Picked by its properties, not by a fixed id. If the world had no open conversation with a
  // channel in this inbox, the test would stop here.
  const { id, contactIds } = service.world.conversations
    .all()
    .find(
      ({ engageInboxId, state, channelId }) =>
        engageInboxId === 'inbox_orders' && state === 'OPEN' && channelId,
    )!;
  const request = 'POST /v1/conversations/*/reply_box';
  // Has to come before the app is opened, so that the tools are in place when the page loads.
  await installPageTools(page);
  await app.openAs(EMMA, '/space_world');
  await app.expectTabs(3);
  service.control.fault({ request, status: 503, times: 2 });
  await openFromProject(page, id);
  await app.expectToSee(service.world.contacts.get(contactIds[0])!.name!);
  await app.expectNotToSee('Tap here for more options');
  await app.tap('Try again');
  await app.expectToSee('Tap here for more options');
  // The header is there by now, so the missing button is due to the section's rights and not to a
  // screen that is still loading.
  await expect(page.getByRole('button', { name: 'More conversation actions' })).toHaveCount(0);

  await app.type(REPLY, 'One moment');
  await app.pass(1_000);
  // A colleague moves the conversation to another inbox, out of the section it was opened from,
  // while a reply is started.
  await service.control.act('aiko@hoshino.example', `PATCH /v1/conversations/${id}`, {
    engageInboxId: 'inbox_social',
    format: 'detailed',
  });
  await app.pass(11_000);
  await app.expectField(REPLY, 'One moment');
  // Emptying the field is what lets the member go: with "One moment" in it the screen stayed for
  // eleven seconds, without it the tabs return untapped.
  await app.type(REPLY, '');
  await app.expectTabs(3);
});
