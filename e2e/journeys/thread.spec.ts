/*
 * Checks an opened conversation: that reading is not disturbed by what arrives, that unsent words
 * outlive closed sheets, refusals and restarts, and that a message offers the actions its member
 * and network allow. Most journeys let a fresh comment arrive in the service, open it by its link,
 * and work through the menu of a long press. Results are read from the screen as well as from the
 * service's own records. The drafts depend on order, since each step finds what the one before has
 * left.
 */
import type { Service } from '../../service/server';
import { ACCOUNT } from '../../service/world/demo';
import { LONG_THREAD } from '../../service/world/longThread';
import { expect, test } from '../journey';
import { everywhere, onPhones } from '../phoneJourney';

/**
 * The star stands for the id, so requests for any conversation's thread are held and counted
 * together.
 */
const THREAD_PAGE = 'POST /v1/conversations/*/associated_messages';
const PRIVATE_REPLY = 'Type your message here';
const ACTION = 'POST /v1/messages/*/action';

/** A new comment of a customer whom nobody else resembles. */
const arrive = ({ control, world }: Service, text: string) => {
  const id = control.arrive({ spaceId: 'space_world', type: 'fb_comment', name: 'Vera Lund', text });
  // A record of the service's world, not a copy made here: later steps read `reactions` and
  // `privateReplyId` from it after the app has acted.
  const message = world.messages.get(world.conversations.get(id)!.messageIds.at(-1)!)!;
  return { link: `/space_world/conversations/${id}`, message };
};

test('what is read stays under the eye while the thread, new messages and older ones arrive', async ({
  app,
  page,
  service,
}) => {
  await app.openAs(ACCOUNT.mail, '/space_world');
  // With the thread held back, the newest entry must already stand. Its place is measured before
  // and after the rest comes in; less than 2 pixels may lie between.
  service.control.fault({ request: THREAD_PAGE, wait: true });
  await app.tap('Amelia Walker');
  const newest = page.getByRole('group').getByText('Hojicha it is. See you on Saturday!').first();
  await newest.waitFor();
  const firstPlace = (await newest.boundingBox())!.y;
  service.control.release();
  await app.expectToSee('They are yours. Do you both take matcha?');
  expect(Math.abs((await newest.boundingBox())!.y - firstPlace)).toBeLessThan(2);

  await page.mouse.move(200, 400);
  const read = page.getByText('I read about you here');
  // One turn of the wheel may not reach the entry, or may come too early, so turning and looking
  // are repeated together.
  await expect(async () => {
    await page.mouse.wheel(0, -300);
    await expect(read).toBeInViewport({ timeout: 300 });
  }).toPass();
  // Lets the scrolling come to rest; a place measured in motion would make the comparisons below
  // meaningless.
  await page.waitForTimeout(500);
  const place = (await read.boundingBox())!.y;
  for (const text of ['One more thing', 'And another one']) {
    // Counted before the message is written. The rise shows that the app has asked for the thread
    // again; without it, the place could be compared before anything had changed.
    const asked = service.control.requests(THREAD_PAGE).length;
    service.control.write(LONG_THREAD, { text });
    await expect.poll(() => service.control.requests(THREAD_PAGE).length).toBeGreaterThan(asked);
    await page.waitForTimeout(500);
    expect(Math.abs((await read.boundingBox())!.y - place)).toBeLessThan(2);
  }

  // Climbs from the entry to the nearest element around it that scrolls by its style. The handle
  // lets later steps scroll that same element.
  const list = await read.evaluateHandle((entry) => {
    let around = entry as HTMLElement;
    while (!/auto|scroll/.test(getComputedStyle(around).overflowY)) around = around.parentElement!;
    return around;
  });
  // A request with `after` in its body asks for an older page. Those caused by the two new
  // messages carry none and must not count.
  const countOlderPages = () =>
    service.control
      .requests(THREAD_PAGE)
      .filter(({ body }) => (body as { after?: string } | undefined)?.after !== undefined).length;
  await expect(async () => {
    // The list is upside down: its end is the oldest entry so far.
    await list.evaluate((around) => {
      around.scrollTop = around.scrollHeight;
    });
    // At least four older pages. Each one that arrives moves the end of the list further away, so
    // a failed look scrolls there again after 200 ms.
    expect(countOlderPages()).toBeGreaterThan(3);
  }).toPass({ intervals: [200] });
});

onPhones('whoever closes a sheet finds their words in it again', async (member, service) => {
  const { link, message } = arrive(service, 'What does the kettle cost?');
  for (const { settings } of service.world.organizations) settings.compliances.hipaa = true;
  const reason = 'Enter more details';
  await member.openAs(ACCOUNT.mail, link);
  await member.expectToSee(message.text);
  await member.pass(1_000);
  await member.longPress(message.text);
  await member.tap('Reply Privately');
  await member.expectToSee(/^Your message will be sent privately/);
  await member.typeOn(PRIVATE_REPLY, 'For you, 40 pounds.');
  await member.closeSheet();
  // The message's menu is still there under the closed sheet, so no second long press is needed;
  // the same goes for "Delete" below.
  await member.tap('Reply Privately');
  await member.expectToSee(/^Your message will be sent privately/);
  await member.expectField(PRIVATE_REPLY, 'For you, 40 pounds.');
  await member.closeSheet();
  await member.tap('Delete');
  await member.tap(/^Also delete/);
  await member.type(reason, 'Names an illness');
  await member.closeSheet();
  await member.tap('Delete');
  // The private reply and the reason for deleting are kept apart, each in its own field.
  await member.expectField(reason, 'Names an illness');
});

test('a private reply that was refused is still there, and goes out once', async ({ app, page, service }) => {
  const { link, message } = arrive(service, 'What does the kettle cost?');
  await app.openAs(ACCOUNT.mail, link);
  // Refuses the first attempt alone; the next one reaches the service.
  service.control.fault({ request: ACTION, status: 403, body: { title: 'Not now' }, times: 1 });
  const form = page.getByRole('dialog', { name: 'Reply Privately' });
  const send = form.getByRole('button', { name: 'Send' });

  await app.longPress(message.text);
  await app.tap('Reply Privately');
  await form.getByRole('textbox').fill('For you, 40 pounds.');
  await send.click();
  await expect(page.getByText('Not now')).toBeVisible();

  // After the refusal the way leads through the message again, and the form must open with the
  // words that were not sent.
  await app.longPress(message.text);
  await app.tap('Reply Privately');
  await expect(form.getByRole('textbox')).toHaveValue('For you, 40 pounds.');
  // A double click must still make one reply.
  await send.dblclick();
  await expect(page.getByText('Replied privately', { exact: true })).toBeVisible();
  const reply = service.world.messages.get(message.privateReplyId!);
  expect(reply?.text).toBe('For you, 40 pounds.');
  // One request was refused and one accepted. A third would mean that both clicks had been sent.
  expect(service.control.requests(ACTION)).toHaveLength(2);
});

everywhere(
  'a private reply stays with its member when a colleague was faster, or the customer takes back what it answers',
  async (member, service) => {
    const { link, message } = arrive(service, 'What does the kettle cost?');
    // Used again after the app is opened anew, when the message has long been taken back: the
    // member's draft still has to make the private reply reachable.
    const open = async () => {
      // A message that is drawn anew under the finger, once its thread has come, forgets the press.
      await member.pass(1_000);
      await member.longPress(message.text);
      await member.tap('Reply Privately');
      // The field for a public reply has the same name.
      await member.expectToSee(/^Your message will be sent privately/);
    };
    await member.openAs(ACCOUNT.mail, link);
    await member.expectToSee(message.text);
    await open();
    await member.type(PRIVATE_REPLY, 'For you, 40 pounds.');
    const reply = { action: 'PRIVATE_REPLY', privateReply: '45 pounds.' };
    // The colleague answers at the service itself, while this member's form is open with other
    // words in it.
    await service.control.act('emma@hoshino.example', `POST /v1/messages/${message.id}/action`, reply);
    await member.expectToSee('45 pounds.');
    service.control.takeBack(message.id);
    await member.pass(1_000);
    // Neither the colleague's reply nor the loss of the message may empty the field.
    await member.expectField(PRIVATE_REPLY, 'For you, 40 pounds.');
    await member.type(PRIVATE_REPLY, '');
    await member.type(PRIVATE_REPLY, 'Or 40 pounds, for you.');
    await member.tap('Send');
    // The service has the last word here, but the refused text stays and is found again after the
    // app is opened anew.
    await member.expectToSee('Nobody can answer this message privately.');

    await member.open(link);
    await member.expectToSee(message.text);
    await open();
    await member.expectField(PRIVATE_REPLY, 'Or 40 pounds, for you.');
    // Whoever wants it no more is rid of it.
    await member.type(PRIVATE_REPLY, '');
    await member.open(link);
    await member.expectToSee(message.text);
    await member.pass(1_000);
    await member.longPress(message.text);
    // Shows that the menu has opened. Looking for a missing action before that would prove
    // nothing.
    await member.expectToSee('Tags');
    // With the draft emptied, nothing is left to keep the action on a message that was taken back.
    await member.expectNotToSee('Reply Privately');
  },
);

onPhones(
  'a long press offers what the network allows, through one of the channels',
  async (phone, service) => {
    const { link, message } = arrive(service, 'The best tea in town');
    await phone.openAs(ACCOUNT.mail, link);
    await phone.expectToSee(message.text);
    // A message that is drawn anew under the finger, once its thread has come, forgets the press.
    await phone.pass(1_000);
    await phone.longPress(message.text);
    await phone.tap('Like');
    // The first "Like" asks for the channel, the second one sends it.
    await phone.expectToSee('Like via');
    await phone.tap('Like');
    // Exactly one reaction, in the name of one channel. The poll gives the request time to reach
    // the service.
    await expect
      .poll(() => message.reactions)
      .toEqual([{ channelId: 'ch_facebook_bristol', reactionType: 'LIKE' }]);
    await phone.expectPicture('Like');
    await phone.longPress(message.text);
    await phone.tap('Hide');
    await phone.expectToSee('Hidden');
  },
);

onPhones(
  'a member who may only read sorts messages, but does nothing that the customer would see',
  async (phone, service) => {
    const { link, message } = arrive(service, 'Is there a table for six?');
    await phone.openAs('lucas@design.example', link);
    await phone.expectToSee(message.text);
    await phone.pass(1_000);
    await phone.longPress(message.text);
    // Sorting by tags stays open to this member, and its entry proves that the menu stands before
    // the others are looked for.
    await phone.expectToSee('Tags');
    for (const action of ['Like', 'Hide', 'Reply Privately', 'Delete', 'Macro actions'])
      await phone.expectNotToSee(action);
  },
);
