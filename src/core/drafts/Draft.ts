import { defer, finalize, type Observable, type Subscription, tap, timer } from 'rxjs';
import { isDeepEqual } from '@/shared/utils/isDeepEqual';
import { Delivery } from './Delivery';
import { KeptRecord } from './KeptRecord';
import { hasContents } from './removeEmptyDrafts';

export interface Sendable {
  text?: string | null;
  medias?: { id: string }[];
  /** To whom a reply goes, and from where. */
  channelId?: string;
  prependContacts?: string[];
  excludeReplyUserIds?: string[];
  actions?: unknown[];
  /** The service puts a link behind the text. */
  sendDmLink?: boolean;
}

/** What has gone out, and between which entries of its thread it would stand. Times are those of the service. */
export type Sent<Value extends Sendable = Sendable> = Value & { after: number; at: number };

/** What stands at a record from the member's own hand. */
export interface OwnEntry {
  text?: string;
  /** In milliseconds, by the clock of the service. */
  createdAt: number;
}

/** One sending of a text. */
export interface Attempt<Value extends Sendable, Answer> {
  sent: Sent<Value>;
  /** What was unsure before it. */
  before?: Sent<Value>;
  answer$: Observable<Answer>;
}

const isSameList = <Item>(a: readonly Item[] = [], b: readonly Item[] = []) => isDeepEqual(a, b);

// Forms add what they fill in by themselves, also to a text that is on its way.
const isSame = (a: Sendable = {}, b: Sendable) =>
  (a.text ?? '') === (b.text ?? '') &&
  isSameList(
    a.medias?.map(({ id }) => id),
    b.medias?.map(({ id }) => id),
  ) &&
  (!a.channelId || !b.channelId || a.channelId === b.channelId) &&
  isSameList(a.prependContacts, b.prependContacts) &&
  isSameList(a.excludeReplyUserIds, b.excludeReplyUserIds) &&
  isSameList(a.actions, b.actions);

const toWords = (text?: string | null) => (text ?? '').replace(/\s+/g, ' ').trim();

const MINUTE_MS = 60_000;
/** Whoever writes the same again later means it. The clock of a phone is put back or forward by an hour at times. */
const LATEST_MS = 90 * MINUTE_MS;
/** Standard phrases are written again and again, and the thread that is held may be old. */
const EARLIEST_MS = 2 * MINUTE_MS;
const AT_ONCE_MS = 10 * MINUTE_MS;

/** Whether an entry has the words that went out, but for the names that networks put before an answer. */
export const hasWordsOf = (
  { text, sendDmLink }: Pick<Sendable, 'text' | 'sendDmLink'>,
  entry: Pick<OwnEntry, 'text'>,
) => {
  const words = toWords(text);
  const there = sendDmLink ? toWords(entry.text).replace(/ https?:\S+$/, '') : toWords(entry.text);
  return !!words && (there === words || there.replace(/^(@\S+ )+/, '') === words);
};

/** Whether it is what went out. In doubt it is not: a text that is there twice can be seen, one that is gone cannot. */
export const isArrivalOf = (sent: Sent, entry: OwnEntry) =>
  entry.createdAt > sent.after && entry.createdAt < sent.at + LATEST_MS && hasWordsOf(sent, entry);

/** A thread that does not come must not keep the member from writing. */
const LONGEST_LOOK_MS = 10_000;

/** The unsent text of one record. The answer to its sending finds it, whatever the member does meanwhile. */
export class Draft<Value extends Sendable> extends KeptRecord<Value> {
  private readonly delivery = new Delivery();
  /** Kept with the text: an answer can be lost, and an app closed before it comes. */
  private lastSent?: Sent<Value>;
  private thread?: { newest: number; own: readonly OwnEntry[] };
  /** After a restart, as long as the thread has not told. */
  private looking?: Subscription;
  /** Somebody looks whether it may go out. */
  private isHeld = false;
  /** What has arrived without an answer, while the member was writing on behind it. */
  private earlier?: string;
  /** Words that the device told only after others were written here. They wait until those are gone. */
  private older?: Value;

  constructor(
    key: string,
    /** What is left once the text has been sent. */
    private readonly emptied: Value,
  ) {
    super(key);
    this.delivery.changed$.subscribe(this.changed$);
    this.changed$.subscribe(() => this.settle());
  }

  /** The answer is still to come, also when its member has left meanwhile. */
  get isOnItsWay() {
    return this.delivery.isRunning || this.isHeld;
  }

  /**
   * On its way, and no answer yet: nobody may change the text or send it again. The same after a restart, until the thread
   * has told whether it has arrived.
   */
  get isSending() {
    return this.isOnItsWay || !!this.looking;
  }

  /** What went out without an answer, and may have arrived. Before it goes out again, somebody has to look. */
  get unsure() {
    return this.lastSent;
  }

  /** Whether what may have arrived is what stands here now. */
  get isUnsure() {
    return !!this.lastSent && isSame(this.value, this.lastSent);
  }

  /** For a look before the text goes out: with it the sending begins, also for a page that is opened meanwhile. */
  lookFirst<Answer>(look$: Observable<Answer>): Observable<Answer> {
    const hold = (isHeld: boolean) => {
      this.isHeld = isHeld;
      this.changed$.next();
    };
    return defer(() => {
      hold(true);
      return look$.pipe(finalize(() => hold(false)));
    });
  }

  /** Empties the draft, unless the member has changed it since. */
  sent(value: Sendable) {
    if (isSame(this.value, value)) this.empty();
  }

  /** A record of its own each time: forms start anew with it, and forget the macro that was sent, also without a text. */
  empty() {
    this.write({ ...this.emptied });
  }

  /**
   * Sends the text of this draft. One that is not its own, such as a quick answer from elsewhere, leaves it alone. `once`
   * makes the attempt, unless the text has arrived already; it names the time of the service.
   */
  deliver<Answer>(
    text: string | undefined,
    request$: Observable<Answer>,
    once: (attempt: (at: number) => Attempt<Value, Answer>) => Observable<Answer> = (attempt) =>
      defer(() => attempt(Date.now()).answer$),
  ): Observable<Answer> {
    const { value = this.emptied } = this;
    if ((text ?? '') !== (value.text ?? '')) return request$;
    const attempt = (at: number) => {
      const before = this.lastSent;
      const sent = { ...value, at, after: this.findStart(value, at) };
      this.lastSent = sent;
      this.store();
      return { sent, before, answer$: request$.pipe(tap(() => this.settleAs(sent, undefined))) };
    };
    return this.delivery.send(once(attempt), () => this.noteArrival(value));
  }

  /** What has become of one sending; a late answer says nothing about what has gone out since. */
  settleAs(sent: Sent<Value>, unsure: Sent<Value> | undefined) {
    if (this.lastSent === sent) this.lastSent = unsure;
  }

  /** It will never arrive. Else the next start would look for it, and lock the text meanwhile. */
  refused(sent: Sent<Value>, before: Sent<Value> | undefined) {
    this.settleAs(sent, before);
    this.store();
  }

  /** What went out last has arrived. The same words, typed once more, are another text. */
  found() {
    const { lastSent } = this;
    if (!lastSent) return;
    this.lastSent = undefined;
    this.noteArrival(lastSent);
  }

  /** Whether the text would bring an earlier one there once more. */
  isBuiltOn(earlier?: string | null) {
    const words = toWords(earlier);
    return !!words && toWords(this.value?.text).startsWith(words);
  }

  /** Told once: whoever sends it then means it. */
  takeRepetition() {
    const { earlier } = this;
    this.earlier = undefined;
    return this.isBuiltOn(earlier);
  }

  /**
   * For whoever opens the record. Nothing takes the place of a text at the moment when it was sent: a second tap would send
   * that, too.
   */
  bringBack() {
    const { older } = this;
    if (!older || hasContents({ ...this.toStored(), older: undefined })) return;
    this.older = undefined;
    this.write(this.read(older));
  }

  /** Whether older words wait here that the member can have back beside the newer ones. */
  get hasOlder() {
    return !!this.older && !this.isSending && !this.isUnsettled;
  }

  /** Puts the older words before those that were written since. */
  joinOlder() {
    const { older, value } = this;
    if (!older || !value || !this.hasOlder) return;
    const before = this.read(older);
    const medias = [...(before.medias ?? []), ...(value.medias ?? [])];
    const chosen = Object.entries(value).filter(([, part]) => (Array.isArray(part) ? part.length > 0 : part));
    this.write({
      ...before,
      ...Object.fromEntries(chosen),
      text: [before.text, value.text].filter(Boolean).join('\n'),
      ...(medias.length > 0 && { medias }),
    });
  }

  override write(value: Value) {
    if (!value.text) this.earlier = undefined;
    return super.write(value);
  }

  /**
   * To be told what the record's thread holds, as often as that changes. A text that has arrived there without an answer
   * is no longer unsent.
   */
  compare(newest: number, own: readonly OwnEntry[]) {
    this.thread = { newest, own };
    if (this.looking) this.endLooking();
    this.settle();
  }

  override drop() {
    this.older = undefined;
    super.drop();
  }

  /** Something of what was written here last has yet to be cleared up. */
  protected get isUnsettled() {
    return !!(this.lastSent || this.earlier);
  }

  /** What was sent is there, as its answer or the thread tells. */
  protected arrived(value: Value) {
    this.sent(value);
  }

  private noteArrival(value: Value) {
    this.earlier = isSame(this.value, value) ? undefined : toWords(value.text);
    if (this.earlier) this.store();
    this.arrived(value);
  }

  /** Who sends the same again at once may find the first as well as the second. */
  private findStart(value: Value, at: number) {
    const { lastSent, thread } = this;
    if (lastSent && lastSent.at > at - AT_ONCE_MS && isSame(value, lastSent)) return lastSent.after;
    return Math.max(thread?.newest ?? 0, at - EARLIEST_MS);
  }

  private endLooking() {
    this.looking?.unsubscribe();
    this.looking = undefined;
    this.changed$.next();
  }

  private settle() {
    const { lastSent, thread } = this;
    if (this.delivery.isRunning || !lastSent) return;
    if (thread?.own.some((entry) => isArrivalOf(lastSent, entry))) this.found();
  }

  protected override toStored(): object | undefined {
    const { earlier, lastSent: sending, older, value } = this;
    return value && (sending || earlier || older)
      ? { ...value, ...(sending && { sending }), ...(earlier && { earlier }), ...(older && { older }) }
      : value;
  }

  /** What is written in another tab is another text: only what becomes of a sending concerns this one. */
  override follow(before: string | null, after: string | null) {
    if ([before, after].some((stored) => stored && /"(sending|owed)":/.test(stored)))
      super.follow(before, after);
  }

  protected override isEmpty() {
    return !this.value?.text;
  }

  protected override readLate(stored: Value) {
    if (!hasContents(stored) || isSame(this.value, stored)) return;
    this.older = stored;
    this.bringBack();
  }

  protected override read({
    earlier,
    older,
    sending,
    ...value
  }: Value & { earlier?: string; older?: Value; sending?: Sent<Value> }) {
    this.earlier = earlier;
    this.older = older;
    this.lastSent = sending && { ...sending, at: sending.at ?? Date.now() };
    if (toWords(sending?.text) && !this.thread) {
      this.looking = timer(LONGEST_LOOK_MS).subscribe(() => this.endLooking());
    }
    return value as unknown as Value;
  }
}
