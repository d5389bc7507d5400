import { defer, EMPTY, type Observable, retry, Subject, timer } from 'rxjs';
import { AsyncStorage } from '@/core/storage/asyncStorage';
import { isDeepEqual } from '@/shared/utils/isDeepEqual';
import { isPlainRecord } from '@/shared/utils/isPlainRecord';
import { Delivery } from './Delivery';

// A storage that never answers must not keep the member from writing.
const LONGEST_READ_MS = 10_000;

interface Sendable {
  text?: string;
  medias?: { id: string }[];
}

// Forms add what they fill in by themselves, also to a text that is on its way.
const isSameText = (a: Sendable | undefined, b: Sendable) =>
  (a?.text ?? '') === (b.text ?? '') &&
  isDeepEqual(a?.medias?.map(({ id }) => id) ?? [], b.medias?.map(({ id }) => id) ?? []);

/** The unsent text of one record. It outlives the screens that show it, and the answer to its sending finds it. */
export class Draft<Value extends Sendable> {
  value?: Value;
  /** True once the device has told what it keeps, or will not tell. */
  isReady = false;
  /** After every change, also a holder's own. */
  readonly changed$ = new Subject<void>();
  private isWritten = false;
  private isKept = false;
  private isDropped = false;
  private readonly delivery = new Delivery();

  constructor(
    private readonly key: string,
    /** What is left once the text has been sent. */
    private readonly emptied: Value,
  ) {
    this.delivery.changed$.subscribe(this.changed$);
  }

  /** On its way, and no answer yet: nobody may change the text or send it again. */
  get isSending() {
    return this.delivery.isRunning;
  }

  write(value: Value) {
    this.value = value;
    this.isWritten = true;
    this.isReady = true;
    this.store();
    this.changed$.next();
  }

  /** Empties the draft, unless the member has changed it since. */
  sent(value: Value) {
    if (isSameText(this.value, value)) this.write(this.emptied);
  }

  /** Sends the text of this draft. One that is not its own, such as a quick answer from elsewhere, leaves it alone. */
  deliver<Answer>(text: string | undefined, request$: Observable<Answer>): Observable<Answer> {
    const { value } = this;
    if ((text ?? '') !== (value?.text ?? '')) return request$;
    return this.delivery.send(request$, () => value && this.sent(value));
  }

  /** From now on the device keeps this draft, and shows what it kept before. */
  keep() {
    this.isKept = true;
    if (this.isWritten) {
      this.store();
      return;
    }
    const end = () => {
      this.isReady = true;
      this.changed$.next();
    };
    const patience = timer(LONGEST_READ_MS).subscribe(end);
    AsyncStorage.getItem<Value>(this.key)
      // Once refused, the text would be hidden, and written over with the next letter.
      .pipe(retry(1))
      .subscribe({
        next: (stored) => {
          // What was written while the storage answered is newer than its answer.
          if (isPlainRecord(stored) && !this.isWritten && !this.isDropped) this.value = stored as Value;
        },
        // An unreadable draft counts as none: it must not lock the record.
        error: () => {
          patience.unsubscribe();
          end();
        },
        complete: () => {
          patience.unsubscribe();
          end();
        },
      });
  }

  /** Nothing is kept yet; the member can write all the same. */
  hide() {
    this.isReady = true;
  }

  /** Another member uses the device now. */
  drop() {
    this.isDropped = true;
    this.value = undefined;
    this.changed$.next();
  }

  private store() {
    if (!this.isKept) return;
    // The value is read at each attempt, so that a late one never brings back an older text.
    defer(() => (this.isDropped ? EMPTY : AsyncStorage.setItem(this.key, this.value)))
      // A refusal is mostly over in a moment; the app can be closed in the next one.
      .pipe(retry({ count: 7, delay: (_error, attempt) => timer(100 * 2 ** attempt) }))
      .subscribe({ error: () => {} });
  }
}
