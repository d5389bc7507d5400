/*
 * Puts the phone away for minutes or hours, changes records in the meantime as somebody else, and
 * checks what the member sees and may do on return. Time is moved by the phone's own calls, so
 * ages such as "8h" follow from the sums of the absences. Requests are held or failed through the
 * service's control, which lets a test act in the moment when the phone still shows old data. The
 * screen tells what the member learns; the world's records and the list of requests tell what was
 * really sent.
 */
import { ACCOUNT } from '../../service/world/demo';
import { todayIn } from '../calendar';
import { expect, onPhones } from '../phoneJourney';

const EMMA = 'emma@hoshino.example';
const PRIYA = 'priya@hoshino.example';
const HOUR = 3_600_000;
/** Whoever has taken out their phone has looked by then. */
const FIRST_LOOK_MS = 5_000;
/** Waits for Priya's yes. */
const ASKED = 'post_en_319';

onPhones('after a night in the pocket, thread and inbox are as they are now', async (phone, service) => {
  const { control, world } = service;
  const arrive = (name: string) =>
    control.arrive({ spaceId: 'space_world', type: 'whatsapp_message', name, text: 'Where is my parcel?' });
  // Answers through the service and not through the phone, as Emma unless another address is
  // given. The channel is taken from the conversation, so the same helper serves both Mia and
  // Robin.
  const answer = (id: string, text: string, mail = EMMA) => {
    const { channelId } = world.conversations.get(id)!;
    return control.act(mail, `POST /v1/conversations/${id}/send?format=detailed`, {
      channelId,
      type: 'comment',
      text,
    });
  };
  // Texts come in the order of the conversation's message ids, so comparing the whole list shows
  // order, gaps and doubles at once.
  const textsOf = (id: string) =>
    world.conversations.get(id)!.messageIds.map((messageId) => world.messages.get(messageId)?.text);
  const mia = arrive('Mia');
  const robin = arrive('Robin');
  await phone.openAs(ACCOUNT.mail, '/space_world/dashboard/engage');
  await phone.tap('Robin');
  await phone.expectField('Type your message here');
  await phone.pass(FIRST_LOOK_MS);
  // It arrives, and its answer dies with the connection.
  control.fault({ request: 'POST /v1/conversations/*/send', isCarriedOut: true, wait: true, times: 1 });
  await phone.type('Type your message here', 'We are looking for it.');
  await phone.tap('Send now');
  // The phone may be put away only when the send has reached the service and hangs there;
  // otherwise the reply might never have left.
  await expect.poll(() => control.waiting).toBe(1);

  await phone.layAside(4 * HOUR);
  // The live connection goes before Emma answers and closes the conversation, so the phone has to
  // find out both when it returns.
  control.realtime.lose();
  await answer(robin, 'It is on its way.');
  await control.act(EMMA, `PATCH /v1/conversations/${robin}`, { state: 'CLOSE' });
  // Emma's answer falls in the middle of the eight hours, which is why the thread is expected to
  // show 4h for it and 8h for what came before.
  await phone.layAside(4 * HOUR);
  // Remembers how many requests there were before the return, so that the difference below counts
  // those of the waking alone.
  const asleep = control.received.length;
  await phone.takeOut();
  await phone.pass(FIRST_LOOK_MS);
  // Who finds it closed can open it.
  for (const text of ['It is on its way.', 'Open', '4h', '8h']) await phone.expectToSee(text);
  // About ten, and what is asked every few seconds while a busy machine gets there.
  expect(control.received.length - asleep).toBeLessThan(30);
  // What was on its way when the phone was put away is found in the thread, and nobody is told that it failed.
  await phone.expectField('Type your message here', '');
  expect(phone.describe()).not.toContain('An error');
  // The member's reply stands once, before Emma's. A second copy would mean that the phone had
  // sent it again after losing the answer.
  expect(textsOf(robin)).toEqual(['Where is my parcel?', 'We are looking for it.', 'It is on its way.']);

  await phone.tap(/previous screen/);
  // Robin's conversation was closed overnight and has to leave the list, while Mia's is still
  // there with its age.
  await phone.expectNotToSee('Robin');
  await phone.expectToSee('8h');
  await phone.tap('Mia');
  await phone.expectField('Type your message here');
  await phone.type('Type your message here', 'We are looking for it.');
  await phone.layAside(HOUR);
  await answer(mia, 'It has arrived.');
  // Whoever comes back with a text at hand sends it before the thread is there.
  control.fault({ request: 'POST /v1/conversations/*/associated_messages', wait: true });
  await phone.takeOut();
  await phone.tap('Send now');
  await phone.expectToSee(/^A colleague has answered meanwhile/);
  control.release();
  await phone.expectToSee('It has arrived.');
  // The tap did not send: Emma's answer is the last text in the record, and the member's words are
  // still in the field.
  expect(textsOf(mia)).toEqual(['Where is my parcel?', 'It has arrived.']);
  await phone.expectField('Type your message here', 'We are looking for it.');
  // The member has sent it from their desk.
  await phone.layAside(HOUR);
  // This time the same words go out under the member's own address, so the phone has to warn of a
  // double and not of a colleague.
  await answer(mia, 'We are looking for it.', ACCOUNT.mail);
  control.fault({ request: 'POST /v1/conversations/*/associated_messages', wait: true });
  await phone.takeOut();
  await phone.tap('Send now');
  await phone.expectToSee(/^This may have gone out already/);
  control.release();
  expect(textsOf(mia)).toEqual(['Where is my parcel?', 'It has arrived.', 'We are looking for it.']);
  // Mia wrote 4 + 4 + 1 + 1 + 17 = 27 hours ago by then, which is past the 24 in which an answer
  // is taken, so the field has to be gone.
  await phone.layAside(17 * HOUR);
  await phone.takeOut();
  // This network takes answers for a day.
  await phone.expectToSee('1d');
  await expect.poll(() => phone.describe()).not.toContain('Type your message here');
});

onPhones(
  'after a night, nobody approves what they have not read, and the planner knows the day',
  async (phone, service) => {
    const { control, clock } = service;
    await phone.openAs(PRIYA, `/space_world/posts/${ASKED}`);
    await phone.expectToSee('Approve');
    await phone.pass(FIRST_LOOK_MS);
    await phone.layAside(8 * HOUR);
    await control.act(EMMA, `PATCH /v1/publish_posts/${ASKED}`, { content: { text: 'Half price for all!' } });
    // Holding the read keeps the old text on the screen when Approve is tapped. The release then
    // brings Emma's new text, and the approval must not have been sent.
    control.fault({ request: `GET /v1/publish_posts/${ASKED}`, wait: true });
    await phone.takeOut();
    await phone.tap('Approve');
    control.release();
    await phone.expectToSee('This post has changed. Please take another look.');
    await phone.expectToSee('Half price for all!');
    expect(control.requests(`POST */${ASKED}/approve`)).toEqual([]);

    // The day is worked out anew at each call, so the same check asks for the next date once
    // midnight has passed.
    const expectToday = () => {
      const today = `[button ${todayIn(clock.now())}`;
      return expect.poll(() => phone.describe(), { timeout: 30_000 }).toContain(today);
    };
    await phone.tap(/previous screen/);
    await phone.openTab(1);
    await expectToday();
    // Hour 24 of today is the coming midnight. The phone is laid aside until a minute before it,
    // and the 61 seconds below carry the open app just into the next day.
    const midnight = new Date(clock.now()).setHours(24, 0, 0, 0);
    await phone.layAside(midnight - clock.now() - 60_000);
    await phone.takeOut();
    await expectToday();
    await phone.pass(61_000);
    await expectToday();
  },
);

onPhones(
  'whoever returns to an organization that is closed to phones by now may finish what they change, and no more',
  async (phone, { control, world }) => {
    const SETTINGS = 'GET /v1/organizations/org_hoshino/settings';
    // Leaves the front, lets the minutes pass and comes back, so the app sees both changes and the
    // time between them.
    const beAway = async (minutes: number) => {
      await phone.change({ isInFront: false });
      await phone.pass(minutes * 60_000);
      await phone.change({ isInFront: true });
    };
    await phone.openAs(EMMA, '/space_world/conversations/conversation_en_1');
    await phone.tap(/Leo Costa/);
    await phone.tap(/^Email/);
    await phone.type('Name', 'Leonor Costa');
    const { settings } = world.organizations.find(({ id }) => id === 'org_hoshino')!;
    settings.restrictMobileAccess = true;
    await beAway(20);
    // After 20 minutes the settings have still been asked for just once, so the new restriction is
    // not known to the phone yet.
    expect(control.requests(SETTINGS)).toHaveLength(1);

    // Two reads fail after the longer absence, and the restriction has to be found out in spite of
    // them.
    control.fault({ request: SETTINGS, status: 503, times: 2 });
    await beAway(50);
    await phone.expectToSee('Discard changes?');
    // Staying keeps the form open, so the email can still be changed. Access ends once Done is
    // tapped, and the new name has reached the contact's record.
    await phone.tap("Don't leave");
    await phone.type('Email', 'leonor@mail.example');
    await phone.tap('Done');
    await phone.expectToSee('Access Disabled');
    expect(world.contacts.get('contact_en_1')?.name).toBe('Leonor Costa');
    settings.restrictMobileAccess = false;
  },
);
