import type { Observable } from 'rxjs';
import { isDeepEqual } from '@/shared/utils/isDeepEqual';
import { Delivery } from './Delivery';
import { KeptRecord } from './KeptRecord';

interface Sendable {
  text?: string | null;
  medias?: { id: string }[];
}

/** What has gone out last, and when the newest entry of its thread was written then. */
interface Sending extends Sendable {
  after?: number;
}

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

/** The unsent text of one record. The answer to its sending finds it, whatever the member does meanwhile. */
export class Draft<Value extends Sendable> extends KeptRecord<Value> {
  private readonly delivery = new Delivery();
  /** Kept with the text: an answer can be lost, and an app closed before it comes. */
  private sending?: Sending;
  private thread?: { newest: number; own: readonly OwnEntry[] };

  constructor(
    key: string,
    /** What is left once the text has been sent. */
    private readonly emptied: Value,
  ) {
    super(key);
    this.delivery.changed$.subscribe(this.changed$);
    this.changed$.subscribe(() => this.settle());
  }

  /** On its way, and no answer yet: nobody may change the text or send it again. */
  get isSending() {
    return this.delivery.isRunning;
  }

  /** Empties the draft, unless the member has changed it since. */
  sent(value: Sendable) {
    // A record of its own each time: forms start anew with it, and forget the macro that was sent, also without a text.
    if (isSameText(this.value, value)) this.write({ ...this.emptied });
  }

  /** Sends the text of this draft. One that is not its own, such as a quick answer from elsewhere, leaves it alone. */
  deliver<Answer>(text: string | undefined, request$: Observable<Answer>): Observable<Answer> {
    const { value } = this;
    if ((text ?? '') !== (value?.text ?? '')) return request$;
    if (!this.isSending) {
      const medias = value?.medias?.map(({ id }) => ({ id }));
      this.sending = { text: value?.text, medias, after: this.thread?.newest };
      this.store();
    }
    const { sending } = this;
    return this.delivery.send(request$, () => {
      // A late answer says nothing about what has gone out since.
      if (this.sending === sending) this.sending = undefined;
      if (value) this.sent(value);
    });
  }

  /**
   * To be told what the record's thread holds, as often as that changes. A text that has arrived there without an answer
   * is no longer unsent.
   */
  compare(newest: number, own: readonly OwnEntry[]) {
    this.thread = { newest, own };
    this.settle();
  }

  private settle() {
    const { isSending, sending, thread } = this;
    if (isSending || !thread || !sending?.text || sending.after === undefined) return;
    const { after, text } = sending;
    if (!thread.own.some((entry) => entry.createdAt > after && entry.text === text)) return;
    // The same words, typed once more, are another text.
    this.sending = undefined;
    this.sent(sending);
  }

  protected override toStored() {
    const isUnsure = this.value && this.sending && isSameText(this.value, this.sending);
    return isUnsure ? { ...this.value, sending: this.sending } : this.value;
  }

  protected override isEmpty() {
    return !this.value?.text;
  }

  protected override read({ sending, ...value }: Value & { sending?: Sending }) {
    this.sending = sending;
    return value as unknown as Value;
  }
}
