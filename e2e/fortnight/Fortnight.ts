import { expect } from '@playwright/test';
import type { Service } from '../../service/server';
import { Chance } from '../../service/world/chance';
import { ACCOUNT } from '../../service/world/demo';
import { todayIn } from '../calendar';
import type { PhoneMember } from '../phones/PhoneMember';

const EMMA = 'emma@hoshino.example';
const HOUR = 3_600_000;
/** Whoever has taken out their phone has looked by then. */
const FIRST_LOOK_MS = 5_000;
const SHOWN_ROWS = 6;
const REPLY_FIELD = 'Type your message here';
const UNITS: Record<string, number> = { s: 1, m: 60, h: 3600, d: 86_400, w: 604_800, mo: 2_592_000 };

/** What happens to the live connection while the phone lies in a pocket. */
const LOSSES = ['closed', 'lost without a word', 'stands'] as const;
const PLACES = ['inbox', 'thread', 'planner'] as const;

/** A member who takes out their phone ten times a day, and compares what it shows with the service. */
export class Fortnight {
  readonly counts: Record<string, number> = {};
  private readonly chance: Chance;
  private place: (typeof PLACES)[number] = 'inbox';
  /** The conversation that is open, or was last. */
  private openId = '';
  private readonly guests: string[] = [];
  private texts = 0;
  /** At each look at the inbox. */
  readonly burdens: PhoneMember['burden'][] = [];

  constructor(
    private readonly phone: PhoneMember,
    private readonly service: Service,
    seed: number,
  ) {
    this.chance = new Chance(seed);
  }

  async begin() {
    for (let guest = 0; guest < 3; guest++) this.arrive();
    await this.phone.openAs(ACCOUNT.mail, '/space_world/dashboard/engage');
    await this.phone.expectToSee(this.nameOf(this.guests[0]));
    await this.expectRight();
    this.burdens.push(this.phone.burden);
  }

  /** One opening, from one pocket to the next. */
  async lookIn(opening: number) {
    const isNight = opening % 10 === 9;
    await this.putAway(isNight ? 8 : 0.3 + 2 * this.chance.draw());
    const { control } = this.service;
    const isDown = this.chance.is(0.1);
    if (isDown) control.fault({ request: '*', status: 502, body: '<html><body>Back soon</body></html>' });
    await this.phone.takeOut();
    await this.phone.pass(FIRST_LOOK_MS);
    this.count(isDown ? 'the service is down' : `back at the ${this.place}`);
    if (isDown) {
      // They put the phone away again, and find all at the next opening.
      await this.phone.layAside(HOUR);
      control.release();
      await this.phone.takeOut();
      await this.phone.pass(FIRST_LOOK_MS);
    }
    await this.expectRight();
    if (this.place === 'inbox') this.burdens.push(this.phone.burden);
    if (this.place === 'thread') await this.answer();
    await this.goTo(this.chance.pick(PLACES));
  }

  /** An app that is never closed weighs after weeks what it weighed on the first days. */
  expectFlat() {
    const [first, last] = [this.burdens.slice(0, 5), this.burdens.slice(-5)];
    for (const what of ['timers', 'views', 'stored'] as const) {
      const mostOf = (looks: typeof first) => Math.max(...looks.map((burden) => burden[what]));
      expect(mostOf(last), what).toBeLessThan(1.5 * mostOf(first) + 10);
    }
  }

  private async putAway(hours: number) {
    const { control } = this.service;
    const loss = this.chance.pick(LOSSES);
    this.count(`connection: ${loss}`);
    await this.phone.layAside(HOUR / 60);
    if (loss === 'closed') control.realtime.cut();
    if (loss === 'lost without a word') control.realtime.lose();
    for (let step = 0; step < 4; step++) {
      await this.phone.layAside((hours * HOUR) / 4);
      await this.happen();
    }
  }

  /** Something that a member who sleeps does not see. */
  private async happen() {
    const { control } = this.service;
    // Whoever wrote a week ago can no longer be answered.
    const guest = this.chance.pick(this.guests.slice(-10));
    const change = (id: string, state: string) =>
      control.act(EMMA, `PATCH /v1/conversations/${id}`, { state });
    const happening = this.chance.below(5);
    if (happening === 0) this.arrive();
    else if (happening === 1) control.write(guest, { text: this.newText() });
    else if (happening === 2) await change(this.chance.pick(this.open().slice(0, SHOWN_ROWS)).id, 'CLOSE');
    else if (happening === 3 && this.conversation(guest).state !== 'OPEN') await change(guest, 'OPEN');
    else if (happening === 4) await this.emmaAnswers(guest);
  }

  private emmaAnswers(id: string) {
    const { channelId } = this.conversation(id);
    const reply = { channelId, type: 'comment', text: this.newText() };
    return this.service.control.act(EMMA, `POST /v1/conversations/${id}/send?format=detailed`, reply);
  }

  private async goTo(place: (typeof PLACES)[number]) {
    if (this.place === 'thread') await this.phone.tap(/previous screen/);
    this.place = place === 'planner' ? place : 'inbox';
    await this.phone.openTab(place === 'planner' ? 1 : 0);
    if (place !== 'thread') return;
    await this.phone.pass(FIRST_LOOK_MS);
    await this.expectRight();
    const guest = this.open()
      .slice(0, SHOWN_ROWS)
      .find(({ id }) => this.guests.includes(id));
    if (!guest) return;
    this.place = place;
    this.openId = guest.id;
    // Sooner, it would be the second half of the tap that has brought new rows.
    await this.phone.pass(1_000);
    await this.phone.tap(this.nameOf(guest.id));
    await this.phone.expectField(REPLY_FIELD);
  }

  private async answer() {
    const { phone } = this;
    const text = this.newText();
    await phone.type(REPLY_FIELD, text);
    await phone.tap(/^Send now$/);
    const sent = () => this.wordsOf(this.openId).filter((words) => words === text).length;
    await expect.poll(sent, { timeout: 30_000 }).toBe(1);
    await phone.expectField(REPLY_FIELD, '');
    this.count('answers');
  }

  /** All that stands on the screen is as the service has it. */
  private async expectRight() {
    await expect
      .poll(
        async () => {
          if (this.place === 'thread') return this.faultsOfThread();
          if (this.place === 'planner') return this.faultsOfPlanner();
          await this.showNewRows();
          return this.faultsOfInbox();
        },
        { timeout: 5_000 },
      )
      .toEqual([]);
  }

  /** Rows that come while somebody looks wait until they are asked for. */
  private async showNewRows() {
    const [button] = this.phone.describe().match(/\d+ New Conversations?/) ?? [];
    if (button) await this.phone.tap(button);
  }

  private faultsOfInbox() {
    const lines = this.phone.describe().split('\n');
    const rows = lines.flatMap(
      (line) => line.match(/^ {2}\[button (.*?)(\d+)(s|m|h|d|w|mo)\]$/)?.slice(1, 4) ?? [],
    );
    const open = this.open();
    const count = Number(
      lines
        .join()
        .match(/Open \(([\d,]+)\)/)?.[1]
        .replace(',', ''),
    );
    const faults = open.slice(0, SHOWN_ROWS).flatMap(({ id, updatedAt }, place) => {
      const [text = '', age, unit] = rows.slice(3 * place);
      const seconds = (this.service.clock.now() - Date.parse(updatedAt)) / 1000;
      const isAgeRight = Math.abs(Number(age) * UNITS[unit] - seconds) < UNITS[unit] + 15;
      const words = [this.nameOf(id), this.wordsOf(id).at(-1)!.slice(0, 20).trim()];
      return isAgeRight && words.every((part) => text.includes(part))
        ? []
        : [{ words, seconds, text, age, unit }];
    });
    return count === open.length ? faults : [...faults, { count, isReally: open.length }];
  }

  private faultsOfThread() {
    const text = this.phone.describe();
    // The button names what it does.
    const button = this.conversation(this.openId).state === 'OPEN' ? '[button Closed]' : '[button Open]';
    return [button, ...this.wordsOf(this.openId).slice(-3)].filter((words) => !text.includes(words));
  }

  private faultsOfPlanner() {
    return [`[button ${todayIn(this.service.clock.now())}`].filter(
      (day) => !this.phone.describe().includes(day),
    );
  }

  private arrive() {
    const letter = { spaceId: 'space_world', type: 'ig_dm', name: `Guest${this.guests.length}x` };
    this.guests.push(this.service.control.arrive({ ...letter, text: this.newText() }));
  }

  private newText() {
    this.texts += 1;
    return `Text ${this.texts} of a fortnight`;
  }

  private open() {
    return this.service.world.conversations
      .where(({ spaceId, state }) => spaceId === 'space_world' && state === 'OPEN')
      .sort((a, b) => (a.updatedAt < b.updatedAt ? 1 : -1));
  }

  private conversation(id: string) {
    return this.service.world.conversations.get(id)!;
  }

  private nameOf(id: string) {
    return this.service.world.contacts.get(this.conversation(id).contactIds[0])!.name;
  }

  private wordsOf(id: string) {
    const { messages } = this.service.world;
    return this.conversation(id).messageIds.map((messageId) => messages.get(messageId)?.text ?? '');
  }

  private count(what: string) {
    this.counts[what] = (this.counts[what] ?? 0) + 1;
  }
}
