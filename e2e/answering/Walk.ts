import type { Page } from '@playwright/test';
import type { Service } from '../../service/server';
import type { App } from '../journey';
import { type Kind, Ledger, type Place } from './Ledger';
import { expect, expectSoon, Screen } from './Screen';

const RUN = 'POST /v1/conversations/*/execute_actions';

const PLACES = [
  { spaceId: 'space_tokyo', type: 'fb_pm', name: 'Cyd Moss' },
  { spaceId: 'space_world', type: 'tw_mention', name: 'Bea Lund' },
  { spaceId: 'space_world', type: 'fb_pm', name: 'Ada Rook' },
];

/** What all steps share: who the member is, where they are, and what they have sent. */
export class Walk {
  readonly page: Page;
  readonly screen: Screen;
  readonly ledger: Ledger;
  readonly places: Place[];
  /** Wherever the member may have written, by id. */
  readonly visited: Map<string, Place>;
  /** The conversation that is open, if any. */
  place?: Place;
  spaceId = 'space_world';
  /** How many texts have gone out. */
  sends = 0;
  /** How many of them still wait for their answer. */
  waiting = 0;
  /** How many macros came with a note that has arrived. */
  macros = 0;

  constructor(
    readonly app: App,
    readonly service: Service,
    /** How often each kind of step and outcome occurred. */
    private readonly counts: Record<string, number>,
  ) {
    this.page = app.page;
    this.screen = new Screen(app.page);
    this.ledger = new Ledger(service, (keys) =>
      app.page.evaluate(
        (places) => places.map((place) => JSON.parse(localStorage.getItem(place) ?? '{}')),
        keys,
      ),
    );
    this.places = PLACES.map((letter) => ({
      ...letter,
      id: service.control.arrive({ ...letter, text: 'Hello?' }),
    }));
    this.visited = new Map(this.places.map((place) => [place.id, place]));
    for (const place of this.places)
      for (const kind of ['reply', 'note'] as const) this.ledger.watch(place, kind);
    // Somebody who can be left out of a reply.
    const { contactIds } = service.world.conversations.get(this.places[1].id)!;
    contactIds.push(service.world.contacts.all().find(({ id }) => !contactIds.includes(id))!.id);
  }

  /** How many macros have run after their note. */
  get runs() {
    return this.service.control.requests(RUN).length;
  }

  count(what: string) {
    this.counts[what] = (this.counts[what] ?? 0) + 1;
  }

  /** The member no longer waits for what is on its way. */
  giveUp(reason: string) {
    if (this.waiting > 0) this.count(reason);
    this.waiting = 0;
  }

  /** Where the member writes, and whether it is to the customer or to the team. */
  async atComposer(): Promise<{ place: Place; kind: 'reply' | 'note' }> {
    if (!this.place) await this.enter(this.places[2]);
    return { place: this.place!, kind: (await this.screen.replyField.isVisible()) ? 'reply' : 'note' };
  }

  async turnTo(kind: Kind) {
    if ((await this.atComposer()).kind === kind) return false;
    const { noteField, replyField } = this.screen;
    await this.screen.button(kind === 'note' ? 'Add note' : 'Public reply').click();
    await expect(kind === 'note' ? noteField : replyField).toBeVisible();
    await this.expectShown();
  }

  /** By a notification, which may lead into another space. */
  async enter(place: Place) {
    await this.screen.openByPush({ spaceId: place.spaceId, entityId: place.id, entityType: 'conversation' });
    await this.arrive(place);
  }

  async arrive(place: Place) {
    await expect(this.page).toHaveURL(new RegExp(`${place.id}$`));
    if (place.spaceId !== this.spaceId) this.count('into another space');
    this.place = place;
    this.visited.set(place.id, place);
    this.spaceId = place.spaceId;
    await this.expectShown();
  }

  /** The field holds what is kept for its conversation. */
  async expectShown() {
    await expect(this.screen.field).toBeVisible();
    const { place, kind } = await this.atComposer();
    if (kind === 'note') return;
    await expectSoon(
      async () =>
        (await this.screen.field.inputValue()) === ((await this.ledger.draft(place, kind)).text ?? ''),
    ).toBe(true);
  }
}
