/*
 * Writes replies and notes in conversations and checks that nothing is lost, sent twice or sent
 * without the member knowing. Most of it turns on the gap between a request and its answer: a
 * fault holds, refuses or drops the answer, the member leaves or the app restarts, and the draft,
 * the warning and the count of requests have to agree afterwards. The helpers for uploading and
 * sending return at a known point, so that each test can act within that gap. The rest covers what
 * goes into a reply: media, macros, the assistant's changes and composed text.
 */
import type { Page } from '@playwright/test';
import { ACCOUNT } from '../../service/world/demo';
import { tapTwice } from '../drag';
import { type App, expect, test } from '../journey';
import type { Member } from '../member';
import { everywhere, onAndroid, onPhones } from '../phoneJourney';

const FIELD = 'Type your message here';
/**
 * Matches the sending of a reply in any conversation, so its count covers the whole test.
 */
const SEND = 'POST /v1/conversations/*/send';
/** By a tap on the page above it. */
const closeSheet = (page: Page) =>
  page
    .getByRole('button', { name: 'Close' })
    .last()
    .click({ position: { x: 200, y: 40 } });
/**
 * Returns once the sheet has closed, not once the picture has gone up. Tests that hold the storage
 * request depend on this.
 */
const upload = async (app: App, name: string) => {
  await app.tap('Select media');
  // The listener is in place before the tap that opens the chooser; set afterwards, it could miss
  // the event.
  const chooser = app.page.waitForEvent('filechooser');
  await app.tap('Image upload');
  await (await chooser).setFiles({ name, mimeType: 'image/png', buffer: Buffer.from('tea') });
  await expect(app.page.getByRole('dialog')).toHaveCount(0);
};
/**
 * The count is the total since the start of the test, not the number added: a second reply is
 * awaited with 2.
 */
const send = async (member: Member, count: number) => {
  await member.tap('Send now');
  await expect.poll(() => member.service.control.requests(SEND)).toHaveLength(count);
};
const at = (id: string) => `/space_world/conversations/${id}`;

everywhere('a member opens a conversation, replies and comes back', async (member, service) => {
  const { control } = service;
  const name = 'Uma Reed';
  const id = control.arrive({ spaceId: 'space_world', type: 'ig_dm', name, text: 'Is the shop open?' });
  await member.openAs(ACCOUNT.mail, '/space_world/dashboard/engage');
  await member.tap(name);
  await member.type(FIELD, 'It is, until six.');
  await member.tap('Send now');
  await member.expectToSee('It is, until six.');
  await member.expectField(FIELD, '');
  expect(control.requests(SEND)).toMatchObject([{ path: `/v1/conversations/${id}/send` }]);
  // A draft that was never sent has to be there again when the member returns to the conversation.
  await member.type(FIELD, 'And tomorrow');
  await member.tap('To navigate to previous screen');
  await member.tap(name);
  await member.expectField(FIELD, 'And tomorrow');
});

everywhere('a member who has gone on is led back to the reply that failed', async (member, service) => {
  const { control } = service;
  const name = 'Uma Reed';
  const answer = 'It is, until six.';
  const warning = `Check your reply to ${name}`;
  control.arrive({ spaceId: 'space_world', type: 'ig_dm', name, text: 'Is the shop open?' });
  await member.openAs(ACCOUNT.mail, '/space_world/dashboard/engage');
  await member.tap(name);
  // Both together: the request is held until the release and fails only then, so the member has
  // time to go on to another list.
  control.fault({ request: SEND, wait: true, status: 500, times: 1 });
  await member.type(FIELD, answer);
  await send(member, 1);
  await member.tap('Closed');
  await member.expectNotToSee(name);
  control.release(SEND);
  await member.expectToSee(warning);
  // The warning has to outlast a minute, since it is the only way back to the reply from a list
  // without this conversation.
  await member.pass(60_000);
  await member.tap('Open');
  await member.expectField(FIELD, answer);
  await member.expectNotToSee(warning);

  // The app ends before the answer, and is started at the inbox.
  control.fault({ request: SEND, wait: true, times: 1 });
  await member.pass(1_000);
  await send(member, 2);
  await member.tap('To navigate to previous screen');
  // The app ends without ever hearing an answer, so the warning that follows can only come from
  // what was stored before the restart.
  await member.restart();
  await member.expectToSee(warning);
  await member.tap('Open');
  await member.expectField(FIELD, answer);
});

test('a reply that arrived while the app was closed is not there to be sent again', async ({
  app,
  service,
}) => {
  const { control } = service;
  await app.openAs(ACCOUNT.mail, at('conversation_en_13'));
  // The service takes the reply, but the app does not hear of it. After the restart the text
  // stands in the conversation, and left in the field as well it could be sent a second time.
  control.fault({ request: SEND, wait: true, isCarriedOut: true });
  await app.type(FIELD, 'We are open until six.');
  await app.tap('Send now');
  await expect.poll(() => control.requests(SEND)).toHaveLength(1);
  await app.restart();
  await app.expectToSee('We are open until six.');
  await app.expectField(FIELD, '');
});

test('a macro whose note was saved when the app was closed runs once the member says so', async ({
  app,
  page,
  service,
}) => {
  const { control } = service;
  // A function, so that each look counts anew; a stored number would stay at what it was.
  const runs = () => control.requests('POST /v1/conversations/*/execute_actions');
  await app.openAs(ACCOUNT.mail, at('conversation_en_13'));
  await app.tap('Add note');
  await app.tap('Macros');
  await app.tap(/^Parcel is late/);
  await expect(page.getByRole('dialog')).toHaveCount(0);
  // The note is saved and its answer held. The macro's actions go out as a request of their own,
  // so a restart here leaves the note done and the actions open.
  control.fault({ request: 'POST /v1/entity/*/stories', wait: true, isCarriedOut: true, times: 1 });
  await app.tap('Send now');
  await expect.poll(() => control.requests('POST /v1/entity/*/stories')).toHaveLength(1);
  await app.restart();
  await app.expectToSee(/^Your note is saved, but the actions of its macro may not have run: /);
  // The app must not run the actions by itself after the restart; it asks first.
  expect(runs()).toHaveLength(0);
  await app.tap('Run now');
  await app.expectNotToSee(/^Your note is saved/);
  await expect.poll(runs).toHaveLength(1);
  // A second restart shows that neither the note nor the question was kept once the actions had
  // run.
  await app.restart();
  await app.expectField(FIELD, '');
  await app.expectNotToSee(/^Your note is saved/);
});

test('a member hears when nobody knows whether the actions of a reply without a text have run', async ({
  app,
  page,
  service,
}) => {
  const warning = /^This may have gone out already/;
  await app.openAs(ACCOUNT.mail, at('conversation_en_13'));
  await app.tap('Macros');
  await app.tap(/^Hide spam/);
  await expect(page.getByRole('dialog')).toHaveCount(0);
  // Carried out, but the answer is lost. With no text to look for in the conversation, the app
  // cannot tell whether the reply arrived, and so has to say so, even after a restart.
  service.control.fault({ request: SEND, drop: true, isCarriedOut: true, times: 1 });
  await app.tap('Send now');
  await app.expectToSee(warning);
  await app.restart();
  await app.expectToSee(warning);
  await app.tap('Send now');
  await app.expectNotToSee(warning);
  // The second request is the member's own choice after the warning. Had the app repeated the
  // first by itself, there would be three.
  expect(service.control.requests(SEND)).toHaveLength(2);
});

onPhones('a picture of the phone goes out with a reply that was refused first', async (phone, service) => {
  const { control } = service;
  const uri = 'file:///cache/ImagePicker/1F2E.jpg';
  // Chosen for what breaks in paths and addresses: letters beyond ASCII, spaces, a percent sign
  // and a hash.
  const fileName = '新茶 50% #1.jpg';
  // Left by an app that was ended while a film went up.
  for (const left of ['ImagePicker/0A7B.mp4', 'uploads/7C1D'])
    phone.disk.files.set(`file:///cache/${left}`, Buffer.from('film'));
  phone.picks = [{ uri, fileName, mimeType: 'image/jpeg', type: 'image', width: 4, height: 3 }];
  await phone.openAs(ACCOUNT.mail, at('conversation_en_13'));
  await phone.type(FIELD, 'Here it');
  control.fault({ request: SEND, status: 500, times: 1 });
  await send(phone, 1);
  await phone.touchField(FIELD);
  // Adds to the text that the refused reply left in the field: "Here it" and " is" make the "Here
  // it is" expected below.
  await phone.typeOn(FIELD, ' is');
  await phone.tap('Select media');
  await phone.tap('Image upload');
  // Waits until the service has been asked to take up the picture, so that the reply can carry its
  // id.
  await expect.poll(() => control.requests('POST /v1/spaces/*/medias')).toHaveLength(1);
  await send(phone, 2);
  await phone.expectField(FIELD, '');
  const media = expect.stringMatching(/^media/);
  expect(control.requests(SEND).at(-1)?.body).toMatchObject({ text: 'Here it is', medias: [media] });
  // The toolkit writes names in its own way.
  const name = encodeURIComponent(fileName);
  // The encoding turns "50% #1" into "50%25%20%231". Encoded twice or not at all, the name would
  // not match.
  expect([...service.world.files.values()].at(-1)).toMatchObject({ name, type: 'image/jpeg' });
  // Covers the files left by the earlier app too, not just those of this upload.
  expect([...phone.disk.files.keys()]).toEqual([]);
});

onAndroid(
  'a photo that was chosen while the system had ended the app is taken up where it belongs',
  async (phone, service) => {
    const { control } = service;
    const uri = 'file:///cache/ImagePicker/1F2E.jpg';
    const photo = { uri, fileName: 'tea.jpg', mimeType: 'image/jpeg', type: 'image', width: 4, height: 3 };
    // The tap on the picker brings no result; the choice is handed over only after the restart,
    // when the app stands at its home and no longer in the conversation.
    const pickLate = async (late: object[]) => {
      phone.picks = { late };
      await phone.tap('Select media');
      await phone.tap('Image upload');
      await phone.restart();
      await phone.expectHome();
    };
    await phone.openAs(ACCOUNT.mail, at('conversation_en_14'));
    // A choice that came back empty. It must not leave conversation 14 waiting, or the photo
    // chosen next could end up there.
    await pickLate([]);
    await phone.openLink(`tallowmere:/${at('conversation_en_13')}`);
    await pickLate([photo]);
    await phone.openLink(`tallowmere:/${at('conversation_en_14')}`);
    // Visited before conversation 13, to show that the photo is not taken up by whichever
    // conversation is opened first.
    await phone.type(FIELD, 'Without');
    await phone.openLink(`tallowmere:/${at('conversation_en_13')}`);
    await expect.poll(() => control.requests('POST /v1/spaces/*/medias')).toHaveLength(1);
    await phone.type(FIELD, 'Here');
    await send(phone, 1);
    const media = expect.stringMatching(/^media/);
    expect(control.requests(SEND).at(-1)?.body).toMatchObject({ text: 'Here', medias: [media] });
  },
);

test('a reply goes out as another channel, without those who were left out', async ({
  app,
  page,
  service,
}) => {
  await app.openAs(ACCOUNT.mail, at('conversation_en_24'));
  await page.getByRole('button', { name: /^Replying as/ }).click();
  const channels = page.getByRole('dialog', { name: 'Replying as' });
  await channels.getByText('Hoshino Tea', { exact: true }).click();
  await expect(channels).toHaveCount(0);
  await page.getByText(/^Replying to: /).click();
  // Disabled boxes are passed over, as they cannot be changed. Clearing the last of the others
  // leaves one person out, which is the single id expected in the request.
  await page.getByRole('checkbox', { disabled: false }).last().click();
  await closeSheet(page);
  await expect(page.getByRole('dialog')).toHaveCount(0);
  // Four characters, then 20 and 80 times 4 for the address, make 344 in all. A link of this
  // length must not keep the reply from going out.
  await app.type(FIELD, `See https://example.com/${'tea/'.repeat(80)}`);
  await app.tap('Send now');
  await expect.poll(() => service.control.requests(SEND)).toHaveLength(1);
  const { body } = service.control.requests(SEND)[0];
  expect(body).toMatchObject({ channelId: 'ch_x', excludeReplyUserIds: [expect.any(String)] });
  await app.expectField(FIELD, '');
});

test('pictures from every source go out once, the newest first', async ({ app, page, service }) => {
  const { control } = service;
  await app.openAs(ACCOUNT.mail, at('conversation_en_13'));
  // Each attached item has one such button, so their number is the number of attachments.
  const attached = page.getByRole('button', { name: 'Cancel', exact: true });
  // Picks one tile from a source and confirms with two quick taps, which must not attach it twice.
  // The count is the total afterwards, not what was added.
  const select = async (source: string, tile: string, count: number) => {
    await app.tap('Select media');
    await app.tap(source);
    const sheet = page.getByRole('dialog', { name: source });
    if (source === 'Free images') await sheet.getByRole('textbox').fill('tea');
    await sheet.getByRole('button', { name: tile }).first().click();
    await tapTwice(sheet.getByRole('button', { name: 'Select', exact: true }));
    await expect(page.getByRole('dialog')).toHaveCount(0);
    await expect(attached).toHaveCount(count);
  };
  // The first two questions fail, and the test never taps to try again, so the app has to ask
  // until the third is answered.
  control.fault({ request: 'POST /v1/spaces/*/assets_query', status: 503, times: 2 });
  await select('Asset manager', 'Tea on a wooden table', 1);
  await select('Free images', 'two', 2);
  // The same item chosen again leaves the total at 2.
  await select('Asset manager', 'Tea on a wooden table', 2);
  await upload(app, 'cup.png');
  await expect(attached).toHaveCount(3);
  await app.type(FIELD, 'Here they are');
  // Too large: the reply waits until the member has taken it back.
  control.fault({ request: 'POST /storage', status: 413, times: 1 });
  await upload(app, 'pot.png');
  await expect(page.getByRole('button', { name: 'Retry' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Send now' })).toBeDisabled();
  // Asks which element lies at the middle of the button. If something covers it or it is out of
  // view, another element or none is found, although the button exists.
  const isWithinReach = await attached.first().evaluate((button) => {
    const { x, y, width, height } = button.getBoundingClientRect();
    return button.contains(document.elementFromPoint(x + width / 2, y + height / 2));
  });
  expect(isWithinReach, 'beside three others it can be taken back').toBe(true);
  // The newest stands first, so this takes back the upload that was refused and leaves the other
  // three.
  await attached.first().click();
  // The app ends while one goes up.
  control.fault({ request: 'POST /storage', wait: true, times: 1 });
  await upload(app, 'pot.png');
  // The upload must have reached the service before the restart; otherwise the app might end
  // before it had begun.
  await expect.poll(() => control.waiting).toBe(1);
  await app.restart();
  await app.expectToSee(/^Some media were still being uploaded/);
  // What had finished going up survives the restart; the one still under way is dropped, and the
  // member is told.
  await expect(attached).toHaveCount(3);
  await app.tap('Send now');
  await expect.poll(() => control.requests(SEND)).toHaveLength(1);
  const { medias } = control.requests(SEND)[0].body as { medias: string[] };
  expect(medias).toHaveLength(3);
  expect(medias[1]).toMatch(/^media_space_world_/);
});

test('a member hears why a reply with a picture and a film cannot go out', async ({ app, page, service }) => {
  const tooMany = /^Only one media item can be sent/;
  await app.openAs(ACCOUNT.mail, at('conversation_en_24'));
  await upload(app, 'cup.png');
  await app.tap('Select media');
  const chooser = page.waitForEvent('filechooser');
  await app.tap('Video upload');
  await (await chooser).setFiles({ name: 'tea.mp4', mimeType: 'video/mp4', buffer: Buffer.from('tea') });
  await app.type(FIELD, 'Like this');
  await app.expectToSee(tooMany);
  await expect(page.getByRole('button', { name: 'Send now' })).toBeDisabled();
  // The last button belongs to the item attached first, the picture, so the film is what remains
  // to be sent.
  await page.getByRole('button', { name: 'Cancel', exact: true }).last().click();
  await app.expectNotToSee(tooMany);
  await app.tap('Send now');
  await expect.poll(() => service.control.requests(SEND)).toHaveLength(1);
});

test('a macro is inserted once, however quickly it is tapped again', async ({ app, page, service }) => {
  await app.openAs(ACCOUNT.mail, at('conversation_long'));
  await app.type(FIELD, 'Hello. ');
  await app.tap('Macros');
  await tapTwice(page.getByRole('dialog').getByText('Thank you', { exact: true }));
  await expect(page.getByRole('dialog')).toHaveCount(0);
  // The words of the macro follow what was typed, with the customer's name filled in. Inserted
  // twice, they would stand here twice.
  await app.expectField(FIELD, 'Hello. Thank you so much, Amelia! We have passed it on to the whole team.');
  await app.tap('Send now');
  await expect.poll(() => service.control.requests(SEND)).toHaveLength(1);
  // The list has to match in length as well, so this allows one action and not two.
  expect(service.control.requests(SEND)[0].body).toMatchObject({ actions: [expect.anything()] });
});

test('the newest change of the assistant is the one that is taken over', async ({ app, page, service }) => {
  const { control } = service;
  await app.openAs(ACCOUNT.mail, at('conversation_long'));
  await app.type(FIELD, 'thank you.');
  await app.tap('AI Assistant');
  // Holds the first change so that its answer arrives after that of the second, which was asked
  // for later.
  control.fault({ request: 'POST /v1/ai/transform/rephrase', wait: true, isCarriedOut: true, times: 1 });
  await app.tap('Rephrase');
  await expect(page.getByRole('dialog', { name: 'Rephrase' })).toBeVisible();
  // A tap beside a sheet that has just opened counts as the second half of the one that opened it.
  await app.pass(500);
  await page
    .getByRole('button', { name: 'Close' })
    .last()
    .click({ position: { x: 200, y: 40 } });
  await app.tap('Fix grammar');
  await app.expectToSee('Thank you.');
  // Now the older answer comes in. It must not replace the newer one, which "Update" is about to
  // take over.
  control.release();
  await app.tap('Update');
  await app.expectField(FIELD, 'Thank you.');
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('a note stays where it is when the customer can be answered again', async ({ app, page, service }) => {
  const { control } = service;
  const id = 'conversation_en_13';
  const note = page.getByPlaceholder('Start typing @');
  // As on a dead connection.
  control.fault({ request: 'POST /v1/conversations/*/reply_box', wait: true, isCarriedOut: true });
  await app.openAs(ACCOUNT.mail, at(id));
  // The question whether the customer can be answered is now hanging, and the page has to be
  // usable without its answer.
  await expect.poll(() => control.waiting).toBe(1);
  await app.pass(6_000);
  await note.fill('Ask the ware');
  await app.tap('Try again');
  // The tap on "Try again" took the focus away, so it is put back at the end of the text before
  // typing goes on.
  await note.focus();
  await page.keyboard.press('End');
  await page.keyboard.type('house ');
  control.release();
  await expect(page.getByRole('button', { name: 'Public reply' })).toBeVisible();
  // Typed without touching the field again. The word lands in the note only if the field kept its
  // focus and cursor while the page changed around it: "Ask the ware", "house " and "first".
  await page.keyboard.type('first');
  await expect(note).toHaveValue('Ask the warehouse first');
});

test('the time for answers ends while a member types; the text stays', async ({ app, page, service }) => {
  await app.openAs(ACCOUNT.mail, at('conversation_long'));
  await app.type(FIELD, 'One moment');
  const eightDays = 8 * 86_400_000;
  // First: the app goes by the clock of the service, which each answer tells.
  service.clock.advance(eightDays);
  // The clock of the page has to follow that of the service, so that the timers of the app come
  // due while nobody touches it.
  await page.clock.fastForward(eightDays);
  await app.expectToSee(/Reply window closed at/);
  // The field may no longer be offered, so the draft is looked for where the browser keeps it.
  expect(await page.evaluate(() => localStorage.getItem('conversation_long/reply'))).toContain('One moment');
});

test('Japanese is composed while the page around it changes', async ({ app, page, service }) => {
  const { control } = service;
  const id = 'conversation_en_13';
  await app.openAs(ACCOUNT.mail, at(id));
  // A colleague in the channel of the space, whose messages make the page change during the
  // composition.
  const colleague = control.join('emma@hoshino.example', 'presence-s_space_world');
  // Unfinished input from a Japanese keyboard cannot be made with plain key presses, so the test
  // speaks to the browser by its debugging protocol, which needs Chromium.
  const session = await page.context().newCDPSession(page);
  // The first round keeps to the reply field and so has no button to tap; the second switches to
  // the note.
  for (const [button, placeholder] of [
    ['', FIELD],
    ['Add note', 'Start typing @ to mention team members'],
  ]) {
    // Held so that the picture finishes in the middle of the composition, at the second of the
    // four texts.
    control.fault({ request: 'POST /storage', wait: true, isCarriedOut: true, times: 1 });
    await upload(app, 'cup.png');
    if (button) await app.tap(button);
    const field = page.getByPlaceholder(placeholder);
    await field.click();
    for (const text of ['お', 'おち', 'おちゃ', 'お茶']) {
      await session.send('Input.imeSetComposition', {
        text,
        selectionStart: text.length,
        selectionEnd: text.length,
      });
      // At every step a message arrives, a colleague shows up and 11 seconds pass. A field that
      // was drawn anew or given its stored text would lose the unfinished word.
      control.write(id, { text: `While composing ${text}` });
      colleague.say('client-collision-update', { conversationId: id, collisionType: 2 });
      if (text === 'おち') control.release();
      await app.pass(11_000);
      await expect(field).toHaveValue(text);
    }
    // Ends the composition: the final text takes the place of the unfinished one, so "お茶" is not
    // left standing before it.
    await session.send('Input.insertText', { text: 'お茶です' });
    await expect(field).toHaveValue('お茶です');
  }
  // The second picture has come up while its reply was not on the screen.
  await app.tap('Public reply');
  await app.expectField(FIELD, 'お茶です');
  // One picture for each round: both were chosen for the reply, the second just before the switch
  // to the note.
  await expect(page.getByRole('button', { name: 'Cancel', exact: true })).toHaveCount(2);
});
