import type { Page } from '@playwright/test';
import type { Service } from '../../service/server';
import { PASSWORD } from '../../service/world/demo';
import type { App } from '../journey';
import { type Kind, Ledger, type Piece, type Place } from './Ledger';
import { expect, expectSoon, Screen } from './Screen';
import { type Fate, kindOf, type Step } from './steps';

const MAIL = 'aiko@hoshino.example';
const COLLEAGUE = 'kenji@hoshino.example';
const STRANGER = 'emma@hoshino.example';
const SEND = {
  reply: 'POST /v1/conversations/*/send',
  note: 'POST /v1/entity/*/stories',
  privateReply: 'POST /v1/messages/*/action',
};
const STORAGE = 'POST /storage';
const RUN = 'POST /v1/conversations/*/execute_actions';
const PIXEL = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
);
/** Longer than the app waits for the answer to a text. */
const LONG_MS = 130_000;
const HOUR_MS = 3_600_000;
/** Until news from others have come. */
const NEWS_MS = 3_000;

const MACROS = {
  plain: {
    space_world: ['How to brew', '70 °C, one minute, then pour to the last drop. Enjoy!'],
    space_tokyo: ['営業時間', '営業時間は10時から18時まで、水曜日がお休みです。'],
  },
  withActions: { space_world: ['Parcel is late'], space_tokyo: ['配送の遅れ'] },
} as const;

interface Delivery {
  pieces: Piece[];
  isOver: boolean;
  /** A note, whose macro runs once the answer is there. */
  hasActions: boolean;
}

const FAULTS: Record<Fate, object | undefined> = {
  arrives: undefined,
  isOffline: undefined,
  isRefused: { status: 500 },
  isForbidden: { status: 403 },
  isForgotten: { status: 404 },
  isBlank: { status: 200, body: {} },
  isExpired: { status: 401 },
  isLost: { drop: true },
  isCut: { drop: true, isCarriedOut: true },
  isLate: { wait: true, isCarriedOut: true },
};

/** What has to happen at least once, or the runs have shown nothing. */
export const OUTCOMES = [
  'sent',
  'still there',
  'found in the thread',
  'no answer',
  'reload during a send',
  'held back: on its way',
  'held back: a picture still goes up',
  'by a notification',
  'into another space',
  'a note runs its macro',
  'a reply carries actions',
  'a reply leaves somebody out',
];

/** A member who answers customers, and keeps count of every word. */
export class Answering {
  private readonly screen: Screen;
  private readonly ledger: Ledger;
  private readonly places: Place[];
  private deliveries: Delivery[] = [];
  private place?: Place;
  private spaceId = 'space_world';
  /** How often the member has sent something that could reach the service. */
  private sends = 0;
  /** How often a macro had to run. */
  private runs = 0;
  private readonly page: Page;

  constructor(
    app: App,
    private readonly service: Service,
    /** How often each kind of step and outcome occurred. */
    private readonly counts: Record<string, number>,
  ) {
    this.page = app.page;
    this.openAs = (link) => app.openAs(MAIL, link);
    this.screen = new Screen(app.page);
    this.ledger = new Ledger(service, (key) =>
      app.page.evaluate((place) => JSON.parse(localStorage.getItem(place) ?? '{}'), key),
    );
    this.places = [
      { spaceId: 'space_tokyo', type: 'fb_pm', name: 'Cyd Moss' },
      { spaceId: 'space_world', type: 'tw_mention', name: 'Bea Lund' },
      { spaceId: 'space_world', type: 'fb_pm', name: 'Ada Rook' },
    ].map((letter) => ({ ...letter, id: service.control.arrive({ ...letter, text: 'Hello?' }) }));
    for (const place of this.places)
      for (const kind of ['reply', 'note'] as const) this.ledger.watch(place, kind);
    // Somebody who can be left out of a reply.
    const { contactIds } = service.world.conversations.get(this.places[1].id)!;
    contactIds.push(service.world.contacts.all().find(({ id }) => !contactIds.includes(id))!.id);
  }

  private readonly openAs: (link: string) => Promise<void>;

  async start() {
    await this.openAs(`/space_world/conversations/${this.places[2].id}`);
    this.place = this.places[2];
    await expect(this.screen.field).toBeVisible({ timeout: 30_000 });
  }

  async take(step: Step) {
    const isPossible = (await this.walk(step)) !== false;
    if (isPossible) this.count(kindOf(step));
  }

  private walk(step: Step): Promise<unknown> {
    switch (step.do) {
      case 'type':
        return this.type();
      case 'toNote':
        return this.turnTo('note');
      case 'toReply':
        return this.turnTo('reply');
      case 'changeChannel':
        return this.changeChannel();
      case 'leaveSomebodyOut':
        return this.leaveSomebodyOut();
      case 'addLink':
        return this.addLink();
      case 'askAssistant':
        return this.askAssistant();
      case 'macro':
        return this.insertMacro('plain');
      case 'actions':
        return this.insertMacro('withActions');
      case 'onlyActions':
        return this.sendOnlyActions();
      case 'dropActions':
        return this.dropActions();
      case 'mention':
        return this.mention();
      case 'addPicture':
        return this.addPicture(step.fate);
      case 'removePicture':
        return this.removePicture();
      case 'send':
        return this.send(step.fate);
      case 'replyPrivately':
        return this.replyPrivately();
      case 'noteOnContact':
        return this.noteOnContact();
      case 'leave':
        return this.leave();
      case 'open':
        return this.open(this.places[step.place]);
      case 'reload':
        return this.reload();
      case 'signOut':
        return this.signOut();
      case 'lendPhone':
        return this.lendPhone();
      case 'putClockBack':
        return this.putClockBack();
      case 'colleague':
        return this.hearOfColleague();
      case 'customer':
        return this.hearOfCustomer();
      case 'wait':
        return this.wait();
    }
  }

  /** Lets everything come to its end, and fails unless each piece is where it belongs. */
  async settle() {
    const { control } = this.service;
    control.release();
    await expectSoon(() => this.ledger.findFaults()).toEqual([]);
    const requests = Object.values(SEND).flatMap((request) => control.requests(request));
    expect(requests, 'each text goes out once for each time it was sent').toHaveLength(this.sends);
    this.runs += this.deliveries.filter(({ hasActions }) => hasActions).length;
    await expectSoon(() => control.requests(RUN).length, 'each macro runs with its own note').toBe(this.runs);
    for (const outcome of await this.ledger.outcomes()) this.count(outcome);
    if (this.place) await this.expectShown();
  }

  private count(what: string) {
    this.counts[what] = (this.counts[what] ?? 0) + 1;
  }

  private async kind(): Promise<'reply' | 'note'> {
    return (await this.screen.replyField.isVisible()) ? 'reply' : 'note';
  }

  private async atComposer() {
    if (!this.place) await this.open(this.places[2]);
    return { place: this.place!, kind: await this.kind() };
  }

  /** On its way: nothing can be added. */
  private async isLocked() {
    return !(await this.screen.field.isEditable());
  }

  private async type() {
    const { place, kind } = await this.atComposer();
    if (await this.isLocked()) return false;
    const mark = this.ledger.nextMark();
    await this.screen.typeOn(`${mark} `);
    this.ledger.add(mark, place, kind);
  }

  private async turnTo(kind: Kind) {
    if ((await this.atComposer()).kind === kind) return false;
    const { noteField, replyField } = this.screen;
    await this.screen.button(kind === 'note' ? 'Add note' : 'Public reply').click();
    await expect(kind === 'note' ? noteField : replyField).toBeVisible();
    await this.expectShown();
  }

  private async changeChannel() {
    await this.turnTo('reply');
    const { channelButton } = this.screen;
    if (!(await channelButton.isVisible()) || (await this.isLocked())) return false;
    const label = (await channelButton.getAttribute('aria-label')) ?? '';
    const other = ['Hoshino Tea', 'Hoshino Tea Help'].find((name) => !label.endsWith(`, ${name}`))!;
    await this.screen.openSheet(channelButton);
    await this.page.getByRole('dialog').getByText(other, { exact: true }).click();
    await this.screen.expectNoSheet();
    await expect(channelButton).toHaveAccessibleName(`Replying as, ${other}`);
  }

  private async leaveSomebodyOut() {
    await this.turnTo('reply');
    const { place } = await this.atComposer();
    const line = this.screen.shown(this.page.getByText(/^Replying to: /));
    if (!(await line.isVisible()) || (await this.isLocked())) return false;
    const count = async () => (await this.ledger.draft(place, 'reply')).excludeReplyUserIds?.length ?? 0;
    const before = await count();
    await this.screen.openSheet(line);
    const box = this.page.getByRole('checkbox', { disabled: false }).last();
    const wasIncluded = await box.isChecked();
    await box.click();
    await this.screen.closeSheet();
    expect(await count()).toBe(before + (wasIncluded ? 1 : -1));
  }

  private async addLink() {
    await this.turnTo('reply');
    const { place } = await this.atComposer();
    const button = this.screen.button('Direct message link');
    if (!(await button.isVisible()) || (await this.isLocked())) return false;
    const hasLink = async () => !!(await this.ledger.draft(place, 'reply')).sendDmLink;
    const before = await hasLink();
    await button.click();
    await expectSoon(hasLink).toBe(!before);
  }

  private async askAssistant() {
    await this.turnTo('reply');
    if ((await this.isLocked()) || !(await this.screen.field.inputValue())) return false;
    const before = await this.screen.field.inputValue();
    await this.screen.rest();
    await this.screen.openSheet(this.screen.button('AI Assistant'));
    await this.page.getByRole('button', { name: 'More friendly' }).click();
    await this.screen.letMove();
    await this.screen.button('Update').dblclick();
    await expect(this.screen.field).toHaveValue(`${before} 😊`);
    await this.screen.expectNoSheet();
  }

  private async insertMacro(sort: keyof typeof MACROS) {
    const { place } = await this.atComposer();
    if (await this.isLocked()) return false;
    const before = await this.screen.field.inputValue();
    const [name, body] = MACROS[sort][place.spaceId as 'space_world'];
    await this.pickMacro(name);
    // One with placeholders says what only the service knows.
    const added = async () => (await this.screen.field.inputValue()).slice(before.length);
    if (body) await expectSoon(added).toBe(body);
    else await expectSoon(added).toMatch(/^[^{]+$/);
    expect(await this.screen.field.inputValue()).toContain(before);
    await expect(this.screen.actionBar).toBeVisible({ visible: sort === 'withActions' });
  }

  private async pickMacro(name: string) {
    await this.screen.openSheet(this.screen.button('Macros'));
    await this.page.getByRole('button', { name: new RegExp(`^${name}`) }).click();
    await this.screen.expectNoSheet();
  }

  /** A note without a text, which only runs a macro. */
  private async sendOnlyActions() {
    await this.turnTo('note');
    const { place } = await this.atComposer();
    if (place.spaceId !== 'space_world' || (await this.isLocked())) return false;
    if (await this.screen.field.inputValue()) await this.send('arrives');
    await this.pickMacro('Hide spam');
    await this.screen.rest();
    await this.press('arrives');
  }

  private async dropActions() {
    await this.atComposer();
    const { actionBar } = this.screen;
    if (!(await actionBar.isVisible()) || (await this.isLocked())) return false;
    await this.screen.openSheet(actionBar);
    await this.screen.button('Remove all').click();
    await this.screen.expectNoSheet();
    await expect(actionBar).toHaveCount(0);
  }

  private async mention() {
    await this.turnTo('note');
    if (await this.isLocked()) return false;
    await this.type();
    const name = this.place?.spaceId === 'space_world' ? 'Oliver' : '高橋';
    await this.page.keyboard.type(`@${name}`);
    await this.page.getByRole('button', { name: new RegExp(`^${name}`) }).click();
    await expect(this.screen.field).toHaveValue(new RegExp(`@${name}[^@]+ $`));
  }

  private async addPicture(fate: Fate) {
    await this.turnTo('reply');
    const { place } = await this.atComposer();
    if (!(await this.screen.openSheet(this.screen.button('Select media')))) return false;
    const mark = this.ledger.nextMark('.png');
    const fault = FAULTS[fate];
    if (fault) this.service.control.fault({ request: STORAGE, times: 1, ...fault });
    const chooser = this.page.waitForEvent('filechooser');
    await this.page.getByRole('button', { name: 'Image upload' }).click();
    await (await chooser).setFiles({ name: mark, mimeType: 'image/png', buffer: PIXEL });
    await this.screen.expectNoSheet();
    this.ledger.add(mark, place, 'reply', !!fault && fate !== 'isLate');
  }

  private async removePicture() {
    await this.turnTo('reply');
    const { place } = await this.atComposer();
    const cancel = this.page.getByRole('button', { name: 'Cancel', exact: true }).filter({ visible: true });
    if ((await cancel.count()) === 0 || (await this.isLocked())) return false;
    const before = await this.ledger.attached(place);
    await cancel.last().click();
    const after = await this.ledger.attached(place);
    const removed = before.filter((mark) => !after.includes(mark));
    // What still went up stood behind it in no draft.
    const isRemoved = ({ mark, place: home }: Piece) =>
      removed.length > 0
        ? removed.includes(mark)
        : home === place && mark.endsWith('.png') && !before.includes(mark);
    for (const piece of this.ledger.pieces.filter(isRemoved)) piece.isGone = true;
  }

  private async send(fate: Fate) {
    await this.atComposer();
    if (await this.isLocked()) return this.holdBack('on its way');
    if (!(await this.screen.field.inputValue())) await this.type();
    await this.screen.rest();
    if (!(await this.screen.canSend())) {
      if (await this.screen.isUploading()) return this.holdBack('a picture still goes up');
      await this.writeLess();
    }
    if (fate === 'isOffline') return this.sendOffline();
    await this.press(fate);
    if (fate === 'arrives' || fate === 'isLate') return;
    if (fate === 'isExpired') {
      await this.signIn(MAIL);
      return this.comeBack();
    }
    await this.screen.expectFailure();
    if (fate !== 'isCut') return;
    // The service has it, and the thread tells.
    await expect(this.screen.field).toHaveValue('');
    this.count('found in the thread');
  }

  /** By a double tap, as happens in a hurry. All that stood on the screen has to go out, and nothing else. */
  private async press(fate: Fate) {
    const { control, world } = this.service;
    const { place, kind } = await this.atComposer();
    const { actionBar, channelButton } = this.screen;
    const shown = await this.screen.field.inputValue();
    const attached = kind === 'reply' ? await this.ledger.attached(place) : [];
    const channel = (await channelButton.isVisible()) && (await channelButton.getAttribute('aria-label'));
    const hasActions = await actionBar.isVisible();
    const kept = await this.ledger.draft(place, kind);
    const sent = control.requests(SEND[kind]).length;
    const ran = control.requests(RUN).length;

    const fault = FAULTS[fate];
    if (fault) control.fault({ request: SEND[kind], times: 1, ...fault });
    this.sends += 1;
    if (fault) await this.screen.button('Send now').dblclick();
    else await this.screen.tapTwice(this.screen.button('Send now'));
    await expectSoon(() => control.requests(SEND[kind]).length, 'it goes out once').toBe(sent + 1);

    const request = control.requests(SEND[kind]).at(-1)!;
    expect(request.path, 'the conversation that it goes to').toContain(place.id);
    const { text, ...rest } = request.body as { text: string; medias?: string[]; channelId?: string };
    const names = new Map(world.users.map(({ id, name }) => [id, name]));
    const told = kind === 'note' ? text.replace(/\{([^}]+)\}/g, (_all, id) => `@${names.get(id)}`) : text;
    expect(told).toBe(shown);
    if (kind === 'reply') {
      const { actions = [], excludeReplyUserIds = [], sendDmLink = false } = kept;
      expect(rest).toMatchObject({ actions, excludeReplyUserIds, ...(sendDmLink && { sendDmLink }) });
      expect(actions.length > 0).toBe(hasActions);
      expect(this.ledger.namesOf(rest.medias ?? [])).toEqual(attached);
      if (hasActions) this.count('a reply carries actions');
      if (excludeReplyUserIds.length > 0) this.count('a reply leaves somebody out');
    }
    if (channel) {
      const name = world.channels.find(({ id }) => id === rest.channelId)?.name;
      expect(channel).toBe(`Replying as, ${name}`);
    }

    const pieces = this.ledger.sentWith(place, kind, text, attached);
    if (fate === 'isCut') for (const piece of pieces) piece.unsure += 1;
    const runsMacro = kind === 'note' && hasActions;
    if (fate === 'isLate') this.deliveries.push({ pieces, isOver: false, hasActions: runsMacro });
    if (fate === 'arrives' && runsMacro) {
      this.runs += 1;
      this.count('a note runs its macro');
      await expectSoon(() => control.requests(RUN).length, 'its macro runs').toBe(ran + 1);
    }
  }

  private holdBack(reason: string) {
    this.count(`held back: ${reason}`);
    return false;
  }

  /** The text is longer than the network takes. */
  private async writeLess() {
    const text = await this.screen.field.inputValue();
    await this.screen.field.fill('');
    for (const piece of this.ledger.pieces) if (text.includes(piece.mark)) piece.isGone = true;
    await this.type();
    await expect(this.screen.button('Send now')).toBeEnabled();
  }

  private async sendOffline() {
    const context = this.page.context();
    await context.setOffline(true);
    await this.screen.button('Send now').dblclick();
    await this.screen.expectFailure();
    await this.type();
    await context.setOffline(false);
  }

  /** To a comment that has just come: each can be answered in private once. */
  private async replyPrivately() {
    const { control, world } = this.service;
    const name = 'Vera Lund';
    const id = control.arrive({ spaceId: 'space_world', type: 'fb_comment', name, text: 'How much is it?' });
    const message = { id: world.conversations.get(id)!.messageIds.at(-1)!, name, spaceId: 'space_world' };
    await this.open({ id, name, spaceId: 'space_world' });
    await this.screen.readMessages();
    const comment = this.screen.shown(this.page.getByText('How much is it?', { exact: true }));
    await comment.click({ delay: 700 });
    await this.screen.button('Reply Privately').click();
    const form = this.page.getByRole('dialog', { name: 'Reply Privately' });
    const mark = this.ledger.nextMark();
    await form.getByRole('textbox').fill(mark);
    this.ledger.add(mark, message, 'privateReply');
    this.sends += 1;
    await form.getByRole('button', { name: 'Send' }).dblclick();
    await expectSoon(() => world.messages.get(message.id)?.privateReplyId).toBeTruthy();
    await this.screen.expectNoSheet();
  }

  private async noteOnContact() {
    const { place } = await this.atComposer();
    await this.screen.readMessages();
    const { contactIds } = this.service.world.conversations.get(place.id)!;
    const contact = { ...place, id: contactIds[0] };
    await this.screen.shown(this.page.getByText('Tap here for more options')).click();
    await expect(this.page).toHaveURL(/contacts/);
    await this.screen.letMove();
    await this.screen.shown(this.page.getByText('Add note', { exact: true })).click();
    await expect(this.page).toHaveURL(/notes/i);
    await this.screen.letMove();
    const mark = this.ledger.nextMark();
    await this.screen.typeOn(`${mark} `);
    this.ledger.add(mark, contact, 'note');
    this.sends += 1;
    await this.screen.tapTwice(this.screen.button('Send now'));
    for (const page of [/contacts/, new RegExp(`${place.id}$`)]) {
      await this.screen.goBack();
      await expect(this.page).toHaveURL(page);
      await this.screen.letMove();
    }
    await this.expectShown();
  }

  private async leave() {
    if (!this.place) return false;
    await this.screen.goBack();
    await expect(this.screen.inboxTab).toBeVisible();
    this.place = undefined;
  }

  /** By its row in the inbox or, from elsewhere, by a notification, which may lead into another space. */
  private async open(place: Place) {
    if (this.place === place) return false;
    const row = this.screen.shown(this.page.getByText(place.name, { exact: true }));
    if (!this.place && (await row.isVisible())) {
      await this.screen.rest();
      await row.click();
    } else {
      this.count('by a notification');
      await this.openByPush(place);
    }
    await expect(this.page).toHaveURL(new RegExp(`${place.id}$`));
    if (place.spaceId !== this.spaceId) this.count('into another space');
    this.place = place;
    this.spaceId = place.spaceId;
    await this.expectShown();
  }

  private openByPush({ id, spaceId }: Place) {
    return this.screen.openByPush({ spaceId, entityId: id, entityType: 'conversation' });
  }

  /** Nobody hears any more how what is on its way ends. */
  private giveUp(reason: string, isHeard = false) {
    for (const delivery of this.deliveries) {
      if (!isHeard) delivery.hasActions = false;
      if (delivery.isOver) continue;
      this.count(reason);
      delivery.isOver = true;
      for (const piece of delivery.pieces) piece.unsure += 1;
    }
  }

  private async reload() {
    this.giveUp('reload during a send');
    const before = await this.ledger.look();
    await this.page.reload();
    await this.ledger.endUploads(before);
    if (this.place) await this.expectShown();
    else await expect(this.screen.inboxTab).toBeVisible();
  }

  /** Signs out, and in again. */
  private async signOut() {
    await this.endSession();
    await this.signIn(MAIL);
    await this.comeBack();
  }

  /** Another member signs in on the same phone, and must find nothing of what was written on it. */
  private async lendPhone() {
    await this.endSession();
    await this.signIn(STRANGER);
    const place = this.places[2];
    await this.openByPush(place);
    await expect(this.screen.field).toHaveValue('');
    this.place = place;
    await this.endSession();
    await this.signIn(MAIL);
    await this.ledger.forgetDrafts();
    await this.comeBack();
  }

  private async endSession() {
    if (this.place) await this.leave();
    const before = await this.ledger.look();
    this.giveUp('sign-out during a send');
    await this.screen.readMessages();
    await this.screen.rest();
    await this.screen.shown(this.page.getByRole('tab').nth(2)).click();
    await this.screen.shown(this.page.getByText(/^(Logout|ログアウト)$/)).click();
    await expect(this.page.getByRole('textbox', { name: 'Password' })).toBeVisible();
    await this.ledger.endUploads(before);
  }

  private async signIn(mail: string) {
    await this.page.getByRole('textbox', { name: 'Email' }).fill(mail);
    await this.page.getByRole('textbox', { name: 'Password' }).fill(PASSWORD);
    await this.page.getByRole('button', { name: 'Login' }).click();
    await expect(this.page.getByRole('textbox', { name: 'Password' })).toHaveCount(0);
    await this.screen.rest();
  }

  /** To the conversation at which the member was. */
  private async comeBack() {
    const place = this.place ?? this.places[2];
    this.place = undefined;
    await this.openByPush(place);
    await expect(this.page).toHaveURL(new RegExp(`${place.id}$`));
    this.place = place;
    this.spaceId = place.spaceId;
    await this.expectShown();
  }

  private async putClockBack() {
    // A browser measures movements with this clock: one that runs would not end. Phones do not.
    await this.screen.readMessages();
    await this.page.clock.setSystemTime(await this.page.evaluate((span) => Date.now() - span, HOUR_MS));
  }

  /** Who settles the conversation, or opens it again, while the member writes. */
  private async hearOfColleague() {
    const { id } = this.place ?? this.places[2];
    const isOpen = this.service.world.conversations.get(id)!.state === 'OPEN';
    await this.service.control.act(COLLEAGUE, `PATCH /v1/conversations/${id}`, {
      state: isOpen ? 'CLOSE' : 'OPEN',
      format: 'detailed',
    });
    await this.page.clock.runFor(NEWS_MS);
  }

  private async hearOfCustomer() {
    for (const { id } of this.places) this.service.control.write(id, { text: 'Are you there?' });
    await this.page.clock.runFor(NEWS_MS);
  }

  /** Longer than the app waits for an answer: from then on the member may send again. */
  private async wait() {
    this.giveUp('no answer', true);
    this.service.control.release(STORAGE);
    this.service.clock.advance(LONG_MS);
    await this.page.clock.fastForward(LONG_MS);
  }

  /** The field holds what is kept for its conversation. */
  private async expectShown() {
    await expect(this.screen.field).toBeVisible();
    const { place, kind } = await this.atComposer();
    if (kind === 'note') return;
    await expectSoon(
      async () =>
        (await this.screen.field.inputValue()) === ((await this.ledger.draft(place, kind)).text ?? ''),
    ).toBe(true);
  }
}
