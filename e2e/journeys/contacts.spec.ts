/*
 * Plays what members do with a customer's contact: adding notes, editing details, following links,
 * blocking and tagging. Each journey drives the app by its visible labels, while the test steers
 * the service behind it: faults make requests fail or wait, and the world holds the resulting
 * data. A fault has to be set before the tap that sends its request. Many journeys end by counting
 * requests, since a doubled or missing one would not show on the screen.
 */
import { ACCOUNT } from '../../service/world/demo';
import { expect, test } from '../journey';
import { everywhere } from '../phoneJourney';

const CONTACT = 'contact_en_1';
const NAME = 'Leo Costa';
const CONVERSATION = '/space_world/conversations/conversation_en_1';
/**
 * The same pattern sets a fault and counts the requests, so both speak of the same endpoint.
 */
const ADD_NOTE = `POST /v1/entity/${CONTACT}/stories`;
const SAVE = `PUT /v1/contacts/${CONTACT}`;
const BACK = 'To navigate to previous screen';

everywhere('a note on a customer waits until it is sent, and is sent once', async (member, { control }) => {
  await member.openAs(ACCOUNT.mail, CONVERSATION);
  await member.tap(new RegExp(NAME));
  await member.tap('Add note');
  await member.type(/@/, 'Prefers the tin.');
  // Leaving and coming back before sending shows that the text outlives the screen it was typed
  // on.
  await member.tap(BACK);
  await member.tap('Add note');
  await member.expectField(/@/, 'Prefers the tin.');

  // Only the first attempt is refused. The text has to stay in the field after it, or there would
  // be nothing for the second attempt to send.
  control.fault({ request: ADD_NOTE, status: 403, body: { title: 'Not for guests' }, times: 1 });
  await member.tap('Send now');
  await member.expectToSee('Not for guests');
  await member.expectField(/@/, 'Prefers the tin.');
  // Sooner, it would be the second half of a double tap.
  await member.pass(1_000);
  await member.tap('Send now');
  await member.expectField(/@/, '');
  await member.tap(BACK);
  await member.expectToSee('Prefers the tin.');
  // One refused and one accepted request make two. A third would mean that the note was sent
  // twice.
  expect(control.requests(ADD_NOTE)).toHaveLength(2);
});

everywhere('a note stays in its field when its customer is gone meanwhile', async (member, { control }) => {
  await member.openAs(ACCOUNT.mail, CONVERSATION);
  await member.tap(new RegExp(NAME));
  await member.expectToSee('Add note');
  // The first visit runs without faults, so the customer has been read once. The second can then
  // offer "Add note" while its own read is still held back.
  await member.tap(BACK);
  const why = { title: 'Merged into another contact' };
  control.fault({ request: `GET /v1/contacts/${CONTACT}`, wait: true, status: 404, body: why });
  control.fault({ request: ADD_NOTE, status: 404, body: why });
  await member.tap(new RegExp(NAME));
  await member.tap('Add note');
  await member.type(/@/, 'Prefers the tin.');
  // The 404 arrives only now, with the note already typed, and must not clear the field or close
  // it.
  control.release(`GET /v1/contacts/${CONTACT}`);
  await member.pass(1_000);
  await member.expectField(/@/, 'Prefers the tin.');
  await member.tap('Send now');
  await member.expectToSee(why.title);
  await member.expectField(/@/, 'Prefers the tin.');
});

everywhere('what is typed into a contact is saved to it, and never lost unasked', async (member, service) => {
  const { control, world } = service;
  await member.openAs(ACCOUNT.mail, CONVERSATION);
  await member.tap(new RegExp(NAME));
  await member.tap(/^Email/);
  // By a colleague, while the form stands there.
  world.contacts.get(CONTACT)!.phone = '0117 496 0000';
  await member.type('Name', 'Leonor Costa');
  await member.tap(BACK);
  await member.expectToSee('Discard changes?');
  await member.tap("Don't leave");
  await member.type('Email', 'leonor.mail');
  await member.tap('Done');
  await member.expectToSee('Invalid Email');
  // The space at the end is deliberate: the address is expected in the world without it, so it has
  // to be trimmed before it is saved.
  await member.type('Email', 'leonor@mail.example ');
  await member.expectNotToSee('Invalid Email');

  // Set after the invalid address was tried, so the one refusal falls on the first save that
  // passes the form's own check.
  control.fault({ request: SAVE, status: 409, body: { title: 'Changed meanwhile' }, times: 1 });
  await member.tap('Done');
  await member.expectToSee('Changed meanwhile');
  await member.expectField('Name', 'Leonor Costa');
  await member.tap('Done');
  await member.expectToSee('Contact updated successfully.');
  await member.expectToSee('leonor@mail.example');
  // "Done" was tapped three times, but the invalid address must not reach the service: one
  // conflict and one success leave two.
  expect(control.requests(SAVE)).toHaveLength(2);
  // The phone number is the colleague's, set after the form was opened. A save that sent every
  // field as the form first read it would overwrite it.
  expect(world.contacts.get(CONTACT)).toMatchObject({
    name: 'Leonor Costa',
    email: 'leonor@mail.example',
    phone: '0117 496 0000',
  });
});

everywhere('what is typed into a contact is still there after the app has ended', async (member) => {
  await member.openAs(ACCOUNT.mail, CONVERSATION);
  await member.tap(new RegExp(NAME));
  await member.tap(/^Email/);
  await member.type('Name', 'Leonor Costa');
  // Gives the app time to keep the typed name before it is opened anew.
  await member.pass(1_000);
  await member.open(CONVERSATION);
  await member.tap(new RegExp(NAME));
  await member.tap(/^Email/);
  await member.expectToSee('Your unsaved changes from earlier are back.');
  await member.expectField('Name', 'Leonor Costa');
  await member.tap(BACK);
  // Discarding has to drop the kept copy too, or the form would open with "Leonor Costa" again
  // instead of the saved name.
  await member.tap('Discard');
  await member.tap(/^Email/);
  await member.expectField('Name', NAME);
});

test('a contact that is gone leads back and says so', async ({ app, page, service }) => {
  await app.openAs(ACCOUNT.mail, '/space_world/contacts/nobody');
  await app.expectToSee(/does not exist/);
  await app.expectTabs(3);
  // A missing contact is asked for once; repeating a 404 would only delay the way back.
  expect(service.control.requests('GET /v1/contacts/nobody')).toHaveLength(1);
  expect(page.url()).not.toContain('nobody');
});

test('a link to a contact of another space leads into that space', async ({ app, page }) => {
  await app.openAs(ACCOUNT.mail, '/space_world/contacts/contact_ja_0');
  await expect(page).toHaveURL(/space_tokyo\/contacts\/contact_ja_0$/);
});

test('from one conversation of a customer to another and back', async ({ app, page }) => {
  await app.openAs(ACCOUNT.mail, CONVERSATION);
  await app.tap(new RegExp(NAME));
  await app.tap(/^Recent conversations/);
  const rows = page.getByRole('button', { name: new RegExp(NAME) });
  // The second round starts from where going back has led, so it fails if the first return lost
  // the list or changed its two rows.
  for (const _time of [1, 2]) {
    await expect(rows).toHaveCount(2);
    await rows.last().click();
    await app.expectToSee(/The timer rings exactly/);
    await app.tap(BACK);
  }
});

test('a customer is blocked once, and tags that could not be read are not replaced', async ({
  app,
  page,
  service,
}) => {
  const { control } = service;
  const readTags = 'GET /v1/entity/contact_en_5/tags';
  const block = 'POST /v1/channels/*/ban';
  const addTag = page.getByRole('button', { name: 'Add', exact: true });
  // Two reads of the tags fail and a later one succeeds. That is why "Add" is absent at first and
  // can be clicked further down.
  control.fault({ request: readTags, status: 503, times: 2 });
  await app.openAs(ACCOUNT.mail, '/space_world/contacts/contact_en_5');
  control.fault({ request: block, status: 403, body: { title: 'Not on this channel' }, times: 1 });
  await app.tap('Ban user');
  await app.expectToSee('Not on this channel');
  await expect(addTag).toHaveCount(0);

  control.fault({ request: block, wait: true, times: 1 });
  // With the answer held back, the second click falls while the first request is still open, and
  // must not send another.
  await page.getByRole('button', { name: 'Ban user' }).dblclick();
  control.release();
  await app.expectToSee(/^Banned by Aiko Hoshino/);
  // The refused attempt and the double click count one each.
  expect(control.requests(block)).toHaveLength(2);

  await addTag.click();
  await app.tap(/Press/);
  await app.tap('Done');
  await expect.poll(() => service.world.entities.get('contact_en_5')?.taggings).toHaveLength(1);
});
