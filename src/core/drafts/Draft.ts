import type { Observable } from 'rxjs';
import { isDeepEqual } from '@/shared/utils/isDeepEqual';
import { Delivery } from './Delivery';
import { KeptRecord } from './KeptRecord';

interface Sendable {
  text?: string | null;
  medias?: { id: string }[];
}

// Forms add what they fill in by themselves, also to a text that is on its way.
const isSameText = (a: Sendable | undefined, b: Sendable) =>
  (a?.text ?? '') === (b.text ?? '') &&
  isDeepEqual(a?.medias?.map(({ id }) => id) ?? [], b.medias?.map(({ id }) => id) ?? []);

/** The unsent text of one record. The answer to its sending finds it, whatever the member does meanwhile. */
export class Draft<Value extends Sendable> extends KeptRecord<Value> {
  private readonly delivery = new Delivery();

  constructor(
    key: string,
    /** What is left once the text has been sent. */
    private readonly emptied: Value,
  ) {
    super(key);
    this.delivery.changed$.subscribe(this.changed$);
  }

  /** On its way, and no answer yet: nobody may change the text or send it again. */
  get isSending() {
    return this.delivery.isRunning;
  }

  /** Empties the draft, unless the member has changed it since. */
  sent(value: Value) {
    // A record of its own each time: forms start anew with it, and forget the macro that was sent, also without a text.
    if (isSameText(this.value, value)) this.write({ ...this.emptied });
  }

  /** Sends the text of this draft. One that is not its own, such as a quick answer from elsewhere, leaves it alone. */
  deliver<Answer>(text: string | undefined, request$: Observable<Answer>): Observable<Answer> {
    const { value } = this;
    if ((text ?? '') !== (value?.text ?? '')) return request$;
    return this.delivery.send(request$, () => value && this.sent(value));
  }
}
