import { type Locator, type Page, expect as patientExpect } from '@playwright/test';
import type { Service } from '../../service/server';
import type { App } from '../journey';
import { type Fate, kindOf, type Step } from './steps';

const MAIL = 'aiko@hoshino.example';
const SEND = { reply: 'POST /v1/conversations/*/send', note: 'POST /v1/entity/*/stories' };
const STORAGE = 'POST /storage';
const PIXEL = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
);
/** Longer than the app waits for the answer to a text. */
const LONG_MS = 130_000;

const expect = patientExpect.configure({ timeout: 10_000 });
/** Looks again soon: over hundreds of steps the usual pauses add up. */
const expectSoon = <Found>(look: () => Found | Promise<Found>, message?: string) =>
  expect.poll(look, { message, intervals: [50] });

const MOVEMENT_MS = 1_000;
/** Whoever taps twice within less means one tap. */
const NEXT_TAP_MS = 300;
const DRAWING_MS = 500;
const MESSAGE_MS = 8_000;
const PRESS_MS = 5_000;

type Kind = keyof typeof SEND;
type Place = { id: string; name: string; spaceId: string };
type Draft = { text?: string; medias?: { id: string }[] };

/** A word or picture of the member. Each is unlike any other, so that it can be found again. */
interface Piece {
  mark: string;
  place: Place;
  kind: Kind;
  /** Sent, and nobody knows for sure whether it arrived: it may be there twice, by the member's own hand. */
  unsure: number;
  /** Removed by the member, or never taken by the service. */
  isGone?: boolean;
}

interface Delivery {
  pieces: Piece[];
  isOver: boolean;
}

const FAULTS: Record<Fate, object | undefined> = {
  arrives: undefined,
  isOffline: undefined,
  isRefused: { status: 500 },
  isLost: { drop: true },
  isCut: { drop: true, isCarriedOut: true },
  isLate: { wait: true, isCarriedOut: true },
};

/** What has to happen at least once, or the runs have shown nothing. */
export const OUTCOMES = [
  'sent',
  'still there',
  'perhaps sent',
  'no answer',
  'reload during a send',
  'held back: on its way',
  'held back: a picture still goes up',
  'by a notification',
  'into another space',
];

/** A member who answers customers, and keeps count of every word. */
export class Answering {
  private readonly places: Place[];
  private readonly pieces: Piece[] = [];
  private deliveries: Delivery[] = [];
  private place?: Place;
  private spaceId = 'space_world';
  /** How often the member has sent something that could reach the service. */
  private sends = 0;
  private readonly page: Page;

  constructor(
    private readonly app: App,
    private readonly service: Service,
    /** How often each kind of step and outcome occurred. */
    private readonly counts: Record<string, number>,
  ) {
    this.page = app.page;
    this.places = [
      { spaceId: 'space_tokyo', type: 'fb_pm', name: 'Cyd Moss' },
      { spaceId: 'space_world', type: 'tw_mention', name: 'Bea Lund' },
      { spaceId: 'space_world', type: 'fb_pm', name: 'Ada Rook' },
    ].map((letter) => ({ ...letter, id: service.control.arrive({ ...letter, text: 'Hello?' }) }));
  }

  async start() {
    await this.app.openAs(MAIL, `/space_world/conversations/${this.places[2].id}`);
    this.place = this.places[2];
    await patientExpect(this.field).toBeVisible({ timeout: 30_000 });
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
      case 'macro':
        return this.insertMacro();
      case 'mention':
        return this.mention();
      case 'addPicture':
        return this.addPicture(step.fate);
      case 'removePicture':
        return this.removePicture();
      case 'send':
        return this.send(step.fate);
      case 'leave':
        return this.leave();
      case 'open':
        return this.open(this.places[step.place]);
      case 'reload':
        return this.reload();
      case 'wait':
        return this.wait();
    }
  }

  /** Lets everything come to its end, and fails unless each piece is where it belongs. */
  async settle() {
    const { control } = this.service;
    control.release();
    await expectSoon(() => this.findFaults()).toEqual([]);
    const requests = Object.values(SEND).flatMap((request) => control.requests(request));
    expect(requests, 'each text goes out once for each time it was sent').toHaveLength(this.sends);
    const all = await this.look();
    for (const piece of this.pieces.filter(({ isGone }) => !isGone)) {
      const found = whereabouts(piece, all);
      const isKept = found.some(({ drafts }) => drafts > 0);
      const hasArrived = found.some(({ arrivals }) => arrivals > 0);
      if (isKept !== hasArrived) this.count(isKept ? 'still there' : 'sent');
    }
    if (this.place) await this.expectShown();
  }

  private get replyField() {
    return this.shown(this.page.getByPlaceholder('Type your message here'));
  }
  private get noteField() {
    return this.shown(this.page.getByPlaceholder('Start typing @'));
  }
  private get field() {
    return this.replyField.or(this.noteField);
  }
  private shown(locator: Locator) {
    return locator.filter({ visible: true }).last();
  }
  private button(name: string) {
    return this.shown(this.page.getByRole('button', { name, exact: true }));
  }
  /** Only where several channels can answer. */
  private get channelButton() {
    return this.shown(this.page.getByRole('button', { name: /^Replying as/ }));
  }

  private count(what: string) {
    this.counts[what] = (this.counts[what] ?? 0) + 1;
  }

  private async kind(): Promise<Kind> {
    return (await this.replyField.isVisible()) ? 'reply' : 'note';
  }

  private async atComposer() {
    if (!this.place) await this.open(this.places[2]);
    return { place: this.place!, kind: await this.kind() };
  }

  private async type() {
    const { place, kind } = await this.atComposer();
    // On its way: nothing can be added.
    if (!(await this.field.isEditable())) return false;
    const mark = `w${this.pieces.length}.`;
    await this.field.focus();
    await this.page.keyboard.press('Control+End');
    await this.page.keyboard.type(`${mark} `);
    this.pieces.push({ mark, place, kind, unsure: 0 });
  }

  private async turnTo(kind: Kind) {
    if ((await this.atComposer()).kind === kind) return false;
    await this.button(kind === 'note' ? 'Add note' : 'Public reply').click();
    await expect(kind === 'note' ? this.noteField : this.replyField).toBeVisible();
    await this.expectShown();
  }

  private async changeChannel() {
    await this.turnTo('reply');
    if (!(await this.channelButton.isVisible()) || !(await this.field.isEditable())) return false;
    const label = (await this.channelButton.getAttribute('aria-label')) ?? '';
    const other = ['Hoshino Tea', 'Hoshino Tea Help'].find((name) => !label.endsWith(`, ${name}`))!;
    await this.openSheet(this.channelButton);
    await this.page.getByRole('dialog').getByText(other, { exact: true }).click();
    await this.expectNoSheet();
    await expect(this.channelButton).toHaveAccessibleName(`Replying as, ${other}`);
  }

  private async insertMacro() {
    const { place } = await this.atComposer();
    if (!(await this.field.isEditable())) return false;
    const before = await this.field.inputValue();
    await this.openSheet(this.button('Macros'));
    const [name, body] =
      place.spaceId === 'space_world'
        ? ['How to brew', '70 °C, one minute, then pour to the last drop. Enjoy!']
        : ['営業時間', '営業時間は10時から18時まで、水曜日がお休みです。'];
    await this.page.getByRole('button', { name: new RegExp(`^${name}`) }).click();
    await expect(this.field).toHaveValue(before + body);
    await this.expectNoSheet();
  }

  private async mention() {
    await this.turnTo('note');
    if (!(await this.field.isEditable())) return false;
    await this.type();
    const name = this.place?.spaceId === 'space_world' ? 'Oliver' : '高橋';
    await this.page.keyboard.type(`@${name}`);
    await this.page.getByRole('button', { name: new RegExp(`^${name}`) }).click();
    await expect(this.field).toHaveValue(new RegExp(`@${name}[^@]+ $`));
  }

  private async addPicture(fate: Fate) {
    await this.turnTo('reply');
    const { place } = await this.atComposer();
    if (!(await this.openSheet(this.button('Select media')))) return false;
    const mark = `p${this.pieces.length}.png`;
    const fault = FAULTS[fate];
    if (fault) this.service.control.fault({ request: STORAGE, times: 1, ...fault });
    const chooser = this.page.waitForEvent('filechooser');
    await this.page.getByRole('button', { name: 'Image upload' }).click();
    await (await chooser).setFiles({ name: mark, mimeType: 'image/png', buffer: PIXEL });
    await this.expectNoSheet();
    this.pieces.push({ mark, place, kind: 'reply', unsure: 0, isGone: !!fault && fate !== 'isLate' });
  }

  private async removePicture() {
    await this.turnTo('reply');
    const { place } = await this.atComposer();
    const cancel = this.page.getByRole('button', { name: 'Cancel', exact: true }).filter({ visible: true });
    if ((await cancel.count()) === 0 || !(await this.field.isEditable())) return false;
    const before = await this.attached(place);
    await cancel.last().click();
    const after = await this.attached(place);
    const removed = before.filter((mark) => !after.includes(mark));
    const uploading = this.pieces.filter(
      ({ mark, place: home }) => home === place && mark.endsWith('.png') && !before.includes(mark),
    );
    // What still went up stood behind it in no draft.
    for (const piece of removed.length > 0 ? this.piecesOf(removed) : uploading) piece.isGone = true;
  }

  /** By a double tap, as happens in a hurry. */
  private async send(fate: Fate) {
    const { place, kind } = await this.atComposer();
    if (!(await this.field.isEditable())) return this.holdBack('on its way');
    if (!(await this.field.inputValue())) await this.type();
    await this.page.clock.runFor(NEXT_TAP_MS);
    if (!(await this.canSend())) {
      if (await this.isUploading()) return this.holdBack('a picture still goes up');
      await this.writeLess();
    }
    if (fate === 'isOffline') return this.sendOffline();
    const { control, world } = this.service;
    const shown = await this.field.inputValue();
    const attached = kind === 'reply' ? await this.attached(place) : [];
    const channel =
      (await this.channelButton.isVisible()) && (await this.channelButton.getAttribute('aria-label'));
    const sent = control.requests(SEND[kind]).length;
    const fault = FAULTS[fate];
    if (fault) control.fault({ request: SEND[kind], times: 1, ...fault });
    this.sends += 1;
    if (fault) await this.button('Send now').dblclick();
    else await this.tapTwice(this.button('Send now'));
    await expectSoon(() => control.requests(SEND[kind]).length, 'it goes out once').toBe(sent + 1);

    const request = control.requests(SEND[kind]).at(-1)!;
    expect(request.path, 'the conversation that it goes to').toContain(place.id);
    const { text, medias, channelId } = request.body as {
      text: string;
      medias?: string[];
      channelId?: string;
    };
    if (kind === 'reply') {
      expect(text).toBe(shown);
      expect(this.namesOf(medias ?? [])).toEqual(attached);
    }
    if (channel)
      expect(channel).toBe(`Replying as, ${world.channels.find(({ id }) => id === channelId)?.name}`);
    const pieces = this.pieces.filter(
      ({ mark, place: home, kind: sort }) =>
        home === place && sort === kind && (text.includes(mark) || attached.includes(mark)),
    );
    if (fate === 'isCut') for (const piece of pieces) piece.unsure += 1;
    this.deliveries.push({ pieces, isOver: fate !== 'isLate' });
    if (fate === 'arrives' || fate === 'isLate') return;
    await this.expectFailure();
    if (fate === 'isCut' && (await this.field.inputValue())) this.count('perhaps sent');
  }

  /** The second tap follows at once, and yet finds that the service has answered the first. */
  private async tapTwice(button: Locator) {
    const { x, y, width, height } = (await button.boundingBox())!;
    const tap = () => this.page.mouse.click(x + width / 2, y + height / 2);
    // A moment that cannot have passed before the clock hears of it.
    await this.page.clock.pauseAt(await this.page.evaluate(() => Date.now() + 10_000));
    await tap();
    await expect(this.field).toHaveValue('');
    await tap();
    await this.page.clock.resume();
  }

  private holdBack(reason: string) {
    this.count(`held back: ${reason}`);
    return false;
  }
  /** The button follows the text after a moment. */
  private canSend() {
    return expect(this.button('Send now'))
      .toBeEnabled({ timeout: DRAWING_MS })
      .then(
        () => true,
        () => false,
      );
  }
  private async isUploading() {
    return (await this.page.getByRole('progressbar').filter({ visible: true }).count()) > 0;
  }
  /** The text is longer than the network takes. */
  private async writeLess() {
    const text = await this.field.inputValue();
    await this.field.fill('');
    for (const piece of this.pieces) if (text.includes(piece.mark)) piece.isGone = true;
    await this.type();
    await expect(this.button('Send now')).toBeEnabled();
  }

  private async sendOffline() {
    const context = this.page.context();
    await context.setOffline(true);
    await this.button('Send now').dblclick();
    await this.expectFailure();
    await this.type();
    await context.setOffline(false);
  }

  /** The member is told. */
  private async expectFailure() {
    await expect(this.page.getByText(/^(An error occured|Something went wrong)/)).toBeVisible();
  }

  /** Messages of the app lie over whatever opens at the bottom of the screen. */
  private async readMessages() {
    const message = this.page.locator('[data-testid="surface"][aria-live="polite"]');
    await expectSoon(async () => {
      if ((await message.count()) > 0) await this.page.clock.fastForward(MESSAGE_MS);
      return message.count();
    }).toBe(0);
  }

  /** Opens a sheet, if it can be opened, and waits for nothing that only moves. */
  private async openSheet(opener: Locator) {
    await this.readMessages();
    try {
      await opener.click({ timeout: (await opener.isEnabled()) ? PRESS_MS : 1 });
    } catch (fault) {
      // A picture that has just come up may have taken the last place.
      if (await opener.isDisabled()) return false;
      throw fault;
    }
    await expect(this.page.getByRole('dialog')).toBeVisible();
    await this.page.clock.runFor(MOVEMENT_MS);
    return true;
  }
  private async expectNoSheet() {
    await this.page.clock.runFor(MOVEMENT_MS);
    await expect(this.page.getByRole('dialog')).toHaveCount(0);
  }

  private async leave() {
    if (!this.place) return false;
    await this.shown(this.page.getByRole('button', { name: 'To navigate to previous screen' })).click();
    await expect(this.shown(this.page.getByRole('tab', { name: 'Engage' }))).toBeVisible();
    this.place = undefined;
  }

  /** By its row in the inbox or, from elsewhere, by a notification, which may lead into another space. */
  private async open(place: Place) {
    if (this.place === place) return false;
    const row = this.shown(this.page.getByText(place.name, { exact: true }));
    if (!this.place && (await row.isVisible())) {
      await this.page.clock.runFor(NEXT_TAP_MS);
      await row.click();
    } else {
      this.count('by a notification');
      const detail = { spaceId: place.spaceId, entityId: place.id, entityType: 'conversation' };
      await this.page.evaluate(
        (data) => dispatchEvent(new CustomEvent('tallowmere:push-opened', { detail: data })),
        detail,
      );
    }
    await expect(this.page).toHaveURL(new RegExp(`${place.id}$`));
    if (place.spaceId !== this.spaceId) this.count('into another space');
    this.place = place;
    this.spaceId = place.spaceId;
    await this.expectShown();
  }

  private async reload() {
    for (const delivery of this.deliveries.filter(({ isOver }) => !isOver)) {
      this.count('reload during a send');
      delivery.isOver = true;
      for (const piece of delivery.pieces) piece.unsure += 1;
    }
    const before = await this.look();
    await this.page.reload();
    // An upload ends with the page.
    const after = await this.look();
    for (const piece of this.pieces) {
      if (piece.mark.endsWith('.png') && isNowhere(piece, before)) piece.isGone ||= isNowhere(piece, after);
    }
    if (this.place) await this.expectShown();
    else await expect(this.shown(this.page.getByRole('tab', { name: 'Engage' }))).toBeVisible();
  }

  /** Longer than the app waits for an answer: from then on the member may send again. */
  private async wait() {
    for (const delivery of this.deliveries.filter(({ isOver }) => !isOver)) {
      this.count('no answer');
      delivery.isOver = true;
      for (const piece of delivery.pieces) piece.unsure += 1;
    }
    this.service.control.release(STORAGE);
    this.service.clock.advance(LONG_MS);
    await this.page.clock.fastForward(LONG_MS);
  }

  /** The field holds what is kept for its conversation. */
  private async expectShown() {
    await expect(this.field).toBeVisible();
    const { place, kind } = await this.atComposer();
    if (kind === 'note') return;
    await expectSoon(
      async () => (await this.field.inputValue()) === ((await this.draft(place, kind)).text ?? ''),
    ).toBe(true);
  }

  private draft({ id }: Place, kind: Kind): Promise<Draft> {
    return this.page.evaluate((key) => JSON.parse(localStorage.getItem(key) ?? '{}'), `${id}/${kind}`);
  }

  /** All that is kept and all that has arrived, in words and names of pictures. */
  private async look() {
    const found: Finds = [];
    for (const place of this.places) {
      for (const kind of ['reply', 'note'] as const) {
        const { text = '', medias = [] } = await this.draft(place, kind);
        const draft = `${text} ${this.namesOf(medias.map(({ id }) => id))}`;
        found.push({ place, kind, draft, arrivals: this.arrived(place, kind) });
      }
    }
    return found;
  }

  private namesOf(mediaIds: string[]) {
    return mediaIds.map(
      (mediaId) => this.service.world.medias.find(({ id }) => id === mediaId)?.name ?? mediaId,
    );
  }
  private async attached(place: Place) {
    return this.namesOf(((await this.draft(place, 'reply')).medias ?? []).map(({ id }) => id));
  }
  private piecesOf(marks: string[]) {
    return this.pieces.filter(({ mark }) => marks.includes(mark));
  }

  /** What the service holds from the member in one conversation. */
  private arrived({ id }: Place, kind: Kind) {
    const { world } = this.service;
    if (kind === 'note') return (world.entities.get(id)?.stories ?? []).map(({ text }) => text ?? '');
    return world.conversations
      .get(id)!
      .messageIds.map((messageId) => world.messages.get(messageId)!)
      .filter(({ userId }) => userId)
      .map(({ text, attachments = [] }) => text + this.namesOf(attachments.map(mediaIdOf)).join(' '));
  }

  private async findFaults() {
    const faults: string[] = [];
    const all = await this.look();
    for (const piece of this.pieces) {
      const { mark, place, kind, unsure, isGone } = piece;
      const found = whereabouts(piece, all);
      const home = found.find((one) => one.place === place && one.kind === kind)!;
      const where = `${mark} of the ${kind} to ${place.name}`;
      if (found.some((one) => one !== home && one.drafts + one.arrivals > 0)) faults.push(`${where} strayed`);
      if (isGone) continue;
      if (home.drafts + home.arrivals === 0) faults.push(`${where} is lost`);
      if (home.arrivals > 1 + unsure) faults.push(`${where} arrived ${home.arrivals} times`);
      if (home.drafts && home.arrivals && !unsure)
        faults.push(`${where} arrived, and is there to be sent again`);
    }
    return faults;
  }
}

const mediaIdOf = (attachment: unknown) => (attachment as { media: { mediaId: string } }).media.mediaId;

type Finds = { place: Place; kind: Kind; draft: string; arrivals: string[] }[];

const whereabouts = ({ mark }: Piece, all: Finds) =>
  all.map(({ place, kind, draft, arrivals }) => ({
    place,
    kind,
    drafts: Number(draft.includes(mark)),
    arrivals: arrivals.filter((text) => text.includes(mark)).length,
  }));

const isNowhere = (piece: Piece, all: Finds) =>
  whereabouts(piece, all).every(({ drafts, arrivals }) => drafts + arrivals === 0);
