import type { Place } from './Ledger';
import { leave, signInAgain } from './moving';
import { expect, expectSoon } from './Screen';
import { FAULTS, type Fate } from './steps';
import type { Walk } from './Walk';
import { pickMacro, takeBackFailedPictures, type } from './writing';

export const SEND = {
  reply: 'POST /v1/conversations/*/send',
  note: 'POST /v1/entity/*/stories',
  privateReply: 'POST /v1/messages/*/action',
};

const holdBack = (walk: Walk, reason: string) => {
  walk.count(`held back: ${reason}`);
  return false;
};

/** What stands on the screen just before it is sent. */
const look = async (walk: Walk, { place, kind }: { place: Place; kind: 'reply' | 'note' }) => {
  const { actionBar, channelButton, field } = walk.screen;
  return {
    text: await field.inputValue(),
    pictures: kind === 'reply' ? await walk.ledger.attached(place) : [],
    channel: (await channelButton.isVisible()) && (await channelButton.getAttribute('aria-label')),
    hasActions: await actionBar.isVisible(),
    kept: await walk.ledger.draft(place, kind),
  };
};

type Seen = Awaited<ReturnType<typeof look>>;

/** All that stood there has gone out, and nothing else. */
const expectWhatWasSeen = (walk: Walk, kind: 'reply' | 'note', seen: Seen, body: unknown) => {
  const { users, channels } = walk.service.world;
  const { text, ...rest } = body as { text: string; medias?: string[]; channelId?: string };
  const names = new Map(users.map(({ id, name }) => [id, name]));
  const told = kind === 'note' ? text.replace(/\{([^}]+)\}/g, (_all, id) => `@${names.get(id)}`) : text;
  expect(told).toBe(seen.text);
  if (kind === 'note') return;
  const { actions = [], excludeReplyUserIds = [], sendDmLink = false } = seen.kept;
  expect(rest).toMatchObject({ actions, excludeReplyUserIds, ...(sendDmLink && { sendDmLink }) });
  expect(actions.length > 0).toBe(seen.hasActions);
  expect(walk.ledger.namesOf(rest.medias ?? [])).toEqual(seen.pictures);
  if (seen.channel) {
    expect(seen.channel).toBe(`Replying as, ${channels.find(({ id }) => id === rest.channelId)?.name}`);
  }
  if (seen.hasActions) walk.count('a reply carries actions');
  if (excludeReplyUserIds.length > 0) walk.count('a reply leaves somebody out');
};

/** By a double tap, as happens in a hurry. */
const press = async (walk: Walk, fate: Fate) => {
  const { control } = walk.service;
  const at = await walk.atComposer();
  const request = SEND[at.kind];
  const seen = await look(walk, at);
  const sent = control.requests(request).length;
  const { runs } = walk;

  const fault = FAULTS[fate];
  if (fault) control.fault({ request, times: 1, ...fault });
  const button = walk.screen.button('Send now');
  if (fault) await button.dblclick();
  else await walk.screen.tapTwice(button);
  walk.sends += 1;
  await expectSoon(() => control.requests(request).length, 'it goes out once').toBe(sent + 1);
  const { path, body } = control.requests(request).at(-1)!;
  expect(path, 'the conversation that it goes to').toContain(at.place.id);
  expectWhatWasSeen(walk, at.kind, seen, body);

  const hasArrived = !fault || fault.isCarriedOut;
  if (fate === 'isLate') walk.waiting += 1;
  if (at.kind === 'reply' || !seen.hasActions || !hasArrived) return;
  walk.macros += 1;
  if (fate === 'isLate') return;
  await expectSoon(() => walk.runs, 'its macro runs').toBe(runs + 1);
  walk.count('a note runs its macro');
};

/** The text is longer than the network takes. */
const writeLess = async (walk: Walk) => {
  const text = await walk.screen.field.inputValue();
  await walk.screen.field.fill('');
  walk.ledger.forget(text);
  await type(walk);
  await expect(walk.screen.button('Send now')).toBeEnabled();
};

const sendOffline = async (walk: Walk) => {
  const context = walk.page.context();
  await context.setOffline(true);
  await walk.screen.button('Send now').dblclick();
  await walk.screen.expectFailure();
  await type(walk);
  await context.setOffline(false);
};

export const send = async (walk: Walk, fate: Fate) => {
  const { screen } = walk;
  await walk.atComposer();
  if (await screen.isLocked()) return holdBack(walk, 'on its way');
  if (!(await screen.field.inputValue())) await type(walk);
  await screen.rest();
  if (!(await screen.canSend())) {
    if (await screen.isUploading()) return holdBack(walk, 'a picture still goes up');
    await takeBackFailedPictures(walk);
    if (!(await screen.canSend())) await writeLess(walk);
  }
  if (fate === 'isOffline') return sendOffline(walk);
  await press(walk, fate);
  if (fate === 'arrives' || fate === 'isLate') return;
  if (fate === 'isExpired') return signInAgain(walk);
  if (fate !== 'isCut') return screen.expectFailure();
  // The service has it, and the thread tells.
  await expect(screen.field).toHaveValue('');
  walk.count('found in the thread');
};

/** The member has gone on when it fails: the message names the customer, and leads back to the text. */
export const failBehind = async (walk: Walk) => {
  const { control } = walk.service;
  const { page, screen } = walk;
  const { place, kind } = await walk.atComposer();
  if ((await screen.isLocked()) || !(await screen.canSend())) return false;
  const request = SEND[kind];
  const sent = control.requests(request).length;
  control.fault({ request, times: 1, wait: true, status: 500 });
  await screen.button('Send now').dblclick();
  walk.sends += 1;
  await expectSoon(() => control.requests(request).length).toBe(sent + 1);
  await leave(walk);
  control.release(request);
  const told = page.getByText(new RegExp(`^Check your (reply to|note about) ${place.name}`));
  // Older ones are told first. This one may come between a look and a tap: only another one is closed.
  const older = screen.failure.filter({ hasNot: told });
  await expectSoon(async () => {
    await screen.pass(1_000);
    // A late answer may take it away first.
    const close = older.getByRole('button', { name: 'Close' });
    if (await close.isVisible()) await close.click({ timeout: 1_000 }).catch(() => {});
    return told.isVisible();
  }, `the failure of the ${kind} is told by the name of its customer`).toBe(true);
  await screen.button('Open').click();
  await walk.arrive(place);
  walk.count('told by name');
};

/** A note without a text, which only runs a macro. */
export const sendOnlyActions = async (walk: Walk) => {
  await walk.turnTo('note');
  if (walk.spaceId !== 'space_world' || (await walk.screen.isLocked())) return false;
  if (await walk.screen.field.inputValue()) await send(walk, 'arrives');
  await pickMacro(walk, 'Hide spam');
  await walk.screen.rest();
  await press(walk, 'arrives');
};

/** One of a note that was answered when nobody listened any more. */
export const runMacro = async (walk: Walk) => {
  await walk.atComposer();
  const button = walk.screen.button('Run now');
  if (!(await button.isVisible())) return false;
  const { runs } = walk;
  await walk.screen.readMessages();
  await button.dblclick();
  await expectSoon(() => walk.runs).toBe(runs + 1);
};

/** To a comment that has just come: each can be answered in private once. */
export const replyPrivately = async (walk: Walk, fate: Fate) => {
  const { control, world } = walk.service;
  const name = 'Vera Lund';
  const spaceId = 'space_world';
  const id = control.arrive({ spaceId, type: 'fb_comment', name, text: 'How much is it?' });
  const message = { id: world.conversations.get(id)!.messageIds.at(-1)!, name, spaceId };
  await walk.enter({ id, name, spaceId });
  await walk.screen.readMessages();
  const comment = walk.screen.shown(walk.page.getByText('How much is it?', { exact: true }));
  await walk.screen.hold(comment);
  await walk.screen.letMove();
  await walk.screen.button('Reply Privately').click();
  await walk.screen.letMove();
  const form = walk.page.getByRole('dialog', { name: 'Reply Privately' });
  const mark = walk.ledger.nextMark();
  await form.getByRole('textbox').fill(mark);
  walk.ledger.add(mark, message, 'privateReply');
  walk.sends += 1;
  const fault = FAULTS[fate];
  if (fault) control.fault({ request: SEND.privateReply, times: 1, ...fault });
  await form.getByRole('button', { name: 'Send' }).dblclick();
  await expectSoon(() => world.messages.get(message.id)?.privateReplyId).toBeTruthy();
  await walk.screen.expectNoSheet();
};

export const noteOnContact = async (walk: Walk, fate: Fate) => {
  const { control, world } = walk.service;
  const { place } = await walk.atComposer();
  await walk.screen.readMessages();
  const contact = { ...place, id: world.conversations.get(place.id)!.contactIds[0] };
  await walk.screen.shown(walk.page.getByText('Tap here for more options')).click();
  await expect(walk.page).toHaveURL(/contacts/);
  await walk.screen.letMove();
  await walk.screen.shown(walk.page.getByText('Add note', { exact: true })).click();
  await expect(walk.page).toHaveURL(/notes/i);
  await walk.screen.letMove();
  const mark = walk.ledger.nextMark();
  await walk.screen.typeOn(`${mark} `);
  walk.ledger.add(mark, contact, 'note');
  walk.sends += 1;
  const fault = FAULTS[fate];
  if (fault) control.fault({ request: SEND.note, times: 1, ...fault });
  await walk.screen.tapTwice(walk.screen.button('Send now'));
  for (const page of [/contacts/, new RegExp(`${place.id}$`)]) {
    await walk.screen.goBack();
    await expect(walk.page).toHaveURL(page);
    await walk.screen.letMove();
  }
  await walk.expectShown();
};
