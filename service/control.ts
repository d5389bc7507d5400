import type { Clock } from './clock';
import type { EventFault } from './events';
import { openSession, signInLink } from './families/signIn';
import type { Fault } from './faults';
import { takeBack, writeAgain, writeFirst } from './inbox/customers';
import { matches } from './matches';
import type { Realtime } from './realtime';
import { createRoughWeather } from './weather';
import type { World } from './world/world';

export type Held = Fault & { open: () => void; isOpen: Promise<void> };

export type Received = {
  verb: string;
  path: string;
  query: unknown;
  body: unknown;
  headers: Record<string, unknown>;
  userId?: string;
};

const toHeld = (fault: Fault): Held => {
  let open = () => {};
  const isOpen = new Promise<void>((resolve) => {
    open = resolve;
  });
  return { ...fault, open, isOpen };
};

/** Everything that a journey may do to the service behind the app's back. Also there under /control/<name>. */
export class Control {
  /** Every request of the app, in order. */
  readonly received: Received[] = [];
  /** Requests that the service does not know, or that were sent wrongly. */
  readonly mistakes: string[] = [];
  /** Decides what befalls each request, after the faults. For tests that draw lots. */
  weather?: (request: string) => Fault | undefined;
  /** Told of each request of the app right before it is carried out; what it answers is called once that has succeeded. */
  watch?: (request: Received) => (() => void) | undefined;
  /** Answers hold null for whatever they leave out, and objects in place of lists. */
  isCareless = false;
  /** Shown in place of the drawn pictures, for measurements: a browser builds a document for each drawing. */
  photographs: Buffer[] = [];
  /** How many answers are held back at this moment. */
  waiting = 0;
  private faults: Held[] = [];

  constructor(
    readonly world: World,
    readonly clock: Clock,
    readonly realtime: Realtime,
    private readonly send: (token: string, request: string, body?: unknown) => Promise<unknown>,
  ) {}

  /** Answers the token of a new session. */
  signIn(mail: string) {
    return openSession(this.world, mail).token;
  }

  signInLink(mail: string) {
    return signInLink(this.world, this.clock, mail);
  }

  /** Ends sessions: all, or those of one member. */
  expireSessions(userId?: string) {
    this.world.sessions = this.world.sessions.filter((session) => userId && session.userId !== userId);
  }

  /**
   * From now on reads fail once or come late, events are lost, doubled or late, and answers are careless of their shape. It
   * ends with the first fault that a journey stages itself.
   */
  roughen(seed: number) {
    const { onRequest, onEvent } = createRoughWeather(seed);
    this.weather = onRequest;
    this.realtime.weather = onEvent;
    this.isCareless = true;
  }

  fault(fault: Fault) {
    this.calm();
    this.faults.push(toHeld(fault));
  }

  /** Ends the faults of a request, or all, and lets go what they hold back. */
  release(request?: string) {
    const ended = this.faults.filter((fault) => !request || fault.request === request);
    this.faults = this.faults.filter((fault) => !ended.includes(fault));
    for (const { open } of ended) open();
  }

  eventFault(fault: EventFault) {
    this.calm();
    this.realtime.fault(fault);
  }

  /** Ends the faults of events, and sends those that were held. */
  releaseEvents() {
    this.realtime.release();
  }

  /** Moves the service's clock. What falls due on the way happens: posts go out, conversations wake up. */
  pass(milliseconds: number) {
    this.clock.advance(milliseconds);
  }

  /** A customer writes again, in a conversation that there is. */
  write(conversationId: string, letter: Parameters<typeof writeAgain>[2]) {
    return writeAgain(this, conversationId, letter).id;
  }

  /** A new customer writes: {"spaceId": "space_world", "type": "ig_dm", "name": "Robin", "text": "Hello!"} */
  arrive(letter: Parameters<typeof writeFirst>[1]) {
    return writeFirst(this, letter).id;
  }

  /** The network reports that a message was deleted there. */
  takeBack(messageId: string) {
    takeBack(this, messageId);
  }

  /** A conversation is gone for good. */
  forget(conversationId: string) {
    this.world.conversations.remove(conversationId);
  }

  /** Sends a request as another member, by the same road and rules. */
  act(mail: string, request: string, body?: unknown) {
    return this.send(this.signIn(mail), request, body);
  }

  /** Another member enters a presence channel. */
  join(mail: string, channel: string) {
    return this.realtime.join(channel, this.world.users.find(({ email }) => email === mail)!);
  }

  /** The requests so far that fit, as "POST /v1/translate". */
  requests(pattern: string) {
    return this.received.filter(({ verb, path }) => matches(pattern, `${verb} ${path}`));
  }

  private calm() {
    if (!this.isCareless) return;
    this.weather = undefined;
    this.realtime.weather = undefined;
  }

  takeFault(request: string): Held | undefined {
    const fault = this.faults.find((one) => matches(one.request, request) && one.times !== 0);
    if (fault?.times) fault.times -= 1;
    const drawn = fault ? undefined : this.weather?.(request);
    return drawn ? toHeld(drawn) : fault;
  }

  async wait({ wait, isOpen }: Held) {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const isOver = new Promise<void>((resolve) => {
      if (typeof wait === 'number') timer = setTimeout(resolve, wait);
    });
    this.waiting += 1;
    await Promise.race([isOpen, isOver]);
    this.waiting -= 1;
    clearTimeout(timer);
  }
}
