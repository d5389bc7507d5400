import type { Service } from '../../service/server';
import type { App } from '../journey';
import { hearOfColleague, hearOfCustomer, moveClock, wait } from './happenings';
import { leave, lendPhone, MEMBER, open, reload, signOut } from './moving';
import { expect, expectSoon } from './Screen';
import { failBehind, noteOnContact, replyPrivately, runMacro, SEND, send, sendOnlyActions } from './sending';
import { kindOf, type Step } from './steps';
import { Walk } from './Walk';
import * as writing from './writing';

/** What has to happen at least once, or the runs have shown nothing. */
export const OUTCOMES = [
  'sent',
  'still there',
  'found in the thread',
  'told by name',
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

/** How each step is taken. The answer is false where it was not possible. */
const take = (walk: Walk, step: Step): Promise<unknown> => {
  switch (step.do) {
    case 'type':
      return writing.type(walk);
    case 'toNote':
      return walk.turnTo('note');
    case 'toReply':
      return walk.turnTo('reply');
    case 'changeChannel':
      return writing.changeChannel(walk);
    case 'leaveSomebodyOut':
      return writing.leaveSomebodyOut(walk);
    case 'addLink':
      return writing.addLink(walk);
    case 'askAssistant':
      return writing.askAssistant(walk);
    case 'macro':
      return writing.insertMacro(walk, 'plain');
    case 'actions':
      return writing.insertMacro(walk, 'withActions');
    case 'dropActions':
      return writing.dropActions(walk);
    case 'mention':
      return writing.mention(walk);
    case 'addPicture':
      return writing.addPicture(walk, step.fate);
    case 'removePicture':
      return writing.removePicture(walk);
    case 'send':
      return send(walk, step.fate);
    case 'failBehind':
      return failBehind(walk);
    case 'onlyActions':
      return sendOnlyActions(walk);
    case 'runMacro':
      return runMacro(walk);
    case 'replyPrivately':
      return replyPrivately(walk, step.fate);
    case 'noteOnContact':
      return noteOnContact(walk, step.fate);
    case 'leave':
      return leave(walk);
    case 'open':
      return open(walk, walk.places[step.place]);
    case 'reload':
      return reload(walk);
    case 'signOut':
      return signOut(walk);
    case 'lendPhone':
      return lendPhone(walk);
    case 'putClockBack':
      return moveClock(walk, -1);
    case 'putClockForward':
      return moveClock(walk, 1);
    case 'colleague':
      return hearOfColleague(walk);
    case 'customer':
      return hearOfCustomer(walk);
    case 'wait':
      return wait(walk);
  }
};

/** A member who answers customers, and keeps count of every word and of every macro. */
export class Answering {
  private readonly walk: Walk;

  constructor(
    private readonly app: App,
    private readonly service: Service,
    counts: Record<string, number>,
  ) {
    this.walk = new Walk(app, service, counts);
  }

  async start() {
    const [, , first] = this.walk.places;
    await this.app.openAs(MEMBER, `/space_world/conversations/${first.id}`);
    await expect(this.walk.screen.field).toBeVisible({ timeout: 30_000 });
    this.walk.place = first;
  }

  async take(step: Step) {
    if ((await take(this.walk, step)) !== false) this.walk.count(kindOf(step));
  }

  /** Lets everything come to its end, and fails unless each piece is where it belongs. */
  async settle() {
    const { control } = this.service;
    const { ledger, visited } = this.walk;
    control.release();
    // What arrived while nobody listened is found when its conversation is opened.
    for (const place of visited.values()) await this.walk.enter(place);
    await expectSoon(() => ledger.findFaults()).toEqual([]);
    const requests = Object.values(SEND).flatMap((request) => control.requests(request));
    expect(requests, 'each text goes out once for each time it was sent').toHaveLength(this.walk.sends);
    await expectSoon(
      async () => this.walk.runs + (await ledger.countUnrunMacros()),
      'each macro runs once, or its member is told that it has not',
    ).toBe(this.walk.macros);
    for (const outcome of await ledger.outcomes()) this.walk.count(outcome);
  }
}
