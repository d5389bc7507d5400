import {
  defer,
  identity,
  type MonoTypeOperatorFunction,
  type Observable,
  type Subscription,
  timer,
} from 'rxjs';
import { isDeepEqual } from '@/shared/utils/isDeepEqual';
import { Delivery } from './Delivery';
import { KeptRecord } from './KeptRecord';

export interface Sendable {
  text?: string | null;
  medias?: { id: string }[];
  /** The service puts a link behind the text. */
  sendDmLink?: boolean;
}

/** What has gone out last, and when the newest entry of its thread was written then, by the clock of the service. */
export type Sent<Value extends Sendable = Sendable> = Value & { after?: number };

/** What stands at a record from the member's own hand. */
export interface OwnEntry {
  text?: string;
  /** In milliseconds, by the clock of the service. */
  createdAt: number;
}

// Forms add what they fill in by themselves, also to a text that is on its way.
const isSameText = (a: Sendable | undefined, b: Sendable) =>
  (a?.text ?? '') === (b.text ?? '') &&
  isDeepEqual(a?.medias?.map(({ id }) => id) ?? [], b.medias?.map(({ id }) => id) ?? []);

const toWords = (text?: string | null) => (text ?? '').replace(/\s+/g, ' ').trim();

/**
 * Whether an entry is what went out: the same words, but for the names that networks put before an answer. In doubt it is
 * not: a text that is there twice can be seen, one that is gone cannot.
 */
export const isArrivalOf = ({ text, after, sendDmLink }: Sent, entry: OwnEntry) => {
  const words = toWords(text);
  if (!words || after === undefined || entry.createdAt <= after) return false;
  const there = sendDmLink ? toWords(entry.text).replace(/ https?:\S+$/, '') : toWords(entry.text);
  return there === words || there.replace(/^(@\S+ )+/, '') === words;
};

/** A thread that does not come must not keep the member from writing. */
const LONGEST_LOOK_MS = 10_000;

/** The unsent text of one record. The answer to its sending finds it, whatever the member does meanwhile. */
export class Draft<Value extends Sendable> extends KeptRecord<Value> {
  private readonly delivery = new Delivery();
  /** Kept with the text: an answer can be lost, and an app closed before it comes. */
  private lastSent?: Sent<Value>;
  private thread?: { newest: number; own?: readonly OwnEntry[] };
  /** After a restart, as long as the thread has not told. */
  private looking?: Subscription;
  /** What has arrived without an answer, while the member was writing on behind it. */
  private earlier?: string;

  constructor(
    key: string,
    /** What is left once the text has been sent. */
    private readonly emptied: Value,
  ) {
    super(key);
    this.delivery.changed$.subscribe(this.changed$);
    this.changed$.subscribe(() => this.settle());
  }

  /**
   * On its way, and no answer yet: nobody may change the text or send it again. The same after a restart, until the thread
   * has told whether it has arrived.
   */
  get isSending() {
    return this.delivery.isRunning || !!this.looking;
  }

  /** What went out without an answer, and may have arrived. Before anything else goes out, somebody has to look. */
  get unsure() {
    return this.lastSent;
  }

  /** Whether what may have arrived is what stands here now. */
  get isUnsure() {
    return !!this.lastSent && isSameText(this.value, this.lastSent);
  }

  /** Empties the draft, unless the member has changed it since. */
  sent(value: Sendable) {
    // A record of its own each time: forms start anew with it, and forget the macro that was sent, also without a text.
    if (isSameText(this.value, value)) this.write({ ...this.emptied });
  }

  /**
   * Sends the text of this draft. One that is not its own, such as a quick answer from elsewhere, leaves it alone. `once`
   * keeps a text from going out again that has arrived already.
   */
  deliver<Answer>(
    text: string | undefined,
    request$: Observable<Answer>,
    once: MonoTypeOperatorFunction<Answer> = identity,
  ): Observable<Answer> {
    const { value = this.emptied } = this;
    if ((text ?? '') !== (value.text ?? '')) return request$;
    let sent = this.lastSent;
    const noted$ = defer(() => {
      // Who sends the same again may find the first as well as the second.
      const after = sent && isSameText(sent, value) ? sent.after : this.thread?.newest;
      sent = { ...value, after };
      this.lastSent = sent;
      this.store();
      return request$;
    });
    return this.delivery.send(noted$.pipe(once), () => {
      // A late answer says nothing about what has gone out since.
      if (this.lastSent === sent) this.lastSent = undefined;
      this.arrived(value);
    });
  }

  /** The service wants none of what went out last. */
  refused() {
    this.lastSent = undefined;
    this.store();
  }

  /** What went out last has arrived. The same words, typed once more, are another text. */
  found() {
    const { lastSent } = this;
    if (!lastSent) return;
    this.lastSent = undefined;
    this.earlier = isSameText(this.value, lastSent) ? undefined : toWords(lastSent.text);
    this.arrived(lastSent);
  }

  /** Whether the text would bring something there once more. That is told once: whoever sends it then means it. */
  takeRepetition() {
    const { earlier } = this;
    this.earlier = undefined;
    return !!earlier && toWords(this.value?.text).includes(earlier);
  }

  /**
   * To be told what the record's thread holds, as often as that changes; without the entries as long as they are not
   * there. A text that has arrived without an answer is no longer unsent.
   */
  compare(newest: number, own?: readonly OwnEntry[]) {
    this.thread = { newest, own };
    if (own && this.looking) this.endLooking();
    this.settle();
  }

  /** What was sent is there, as its answer or the thread tells. */
  protected arrived(value: Value) {
    this.sent(value);
  }

  private endLooking() {
    this.looking?.unsubscribe();
    this.looking = undefined;
    this.changed$.next();
  }

  private settle() {
    const { lastSent, thread } = this;
    if (this.delivery.isRunning || !lastSent) return;
    if (thread?.own?.some((entry) => isArrivalOf(lastSent, entry))) this.found();
  }

  protected override toStored(): object | undefined {
    return this.value && this.lastSent ? { ...this.value, sending: this.lastSent } : this.value;
  }

  protected override isEmpty() {
    return !this.value?.text;
  }

  protected override read({ sending, ...value }: Value & { sending?: Sent<Value> }) {
    this.lastSent = sending;
    if (sending?.text && sending.after !== undefined && !this.thread?.own) {
      this.looking = timer(LONGEST_LOOK_MS).subscribe(() => this.endLooking());
    }
    return value as unknown as Value;
  }
}
