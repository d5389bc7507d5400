import {
  catchError,
  concat,
  defer,
  EMPTY,
  first,
  ignoreElements,
  map,
  type Observable,
  ReplaySubject,
  retry,
  Subject,
  share,
  startWith,
  tap,
  timer,
} from 'rxjs';
import { AsyncStorage } from '@/core/storage/asyncStorage';
import { isPlainRecord } from '@/shared/utils/isPlainRecord';
import { parseStored } from '@/shared/utils/parseStored';

// A storage that never answers must not keep the member from writing.
const LONGEST_READ_MS = 10_000;

/** Emits when the device, after many attempts, did not keep what a member wrote. */
export const unkept$ = new Subject<void>();

/** A record that the device keeps for the member who wrote it. It outlives the screens that show it. */
export class KeptRecord<Value extends object> {
  value?: Value;
  /** True once the device has told what it keeps, or will not tell. */
  isReady = false;
  /** After every change, also a holder's own. */
  readonly changed$ = new Subject<void>();
  /** How many components show it. */
  viewers = 0;
  private isWritten = false;
  private isKept = false;
  /** Another member uses the device now. What bears the same name is theirs. */
  isDropped = false;
  /** The device has told what it keeps, or has refused to. Before that nothing is written over it. */
  private isRead = false;
  /** It has not told for so long that nobody can count on it. */
  private isOverdue = false;
  /** Of what was written until then. */
  private readonly firstStored$ = new ReplaySubject<void>();

  /** The value is read at each attempt, so that a late one never brings back an older text. */
  private readonly attempt$ = defer(() =>
    this.isDropped ? EMPTY : AsyncStorage.setItem(this.key, this.toStored()),
  );
  /**
   * A refusal is mostly over in a moment; the app can be closed in the next one. All letters that were refused wait for the
   * same attempts, or a full device would be asked dozens of times a second.
   */
  private readonly laterAttempts$ = concat(
    timer(200).pipe(ignoreElements()),
    this.attempt$.pipe(retry({ count: 25, delay: 1_000 })),
  ).pipe(tap({ error: () => unkept$.next() }), share());

  constructor(readonly key: string) {}

  /** The answer ends once the device keeps the value, or has refused it for good. Nobody has to wait for it. */
  write(value: Value): Observable<void> {
    this.value = value;
    this.isWritten = true;
    this.isReady = true;
    const stored$ = this.store();
    this.changed$.next();
    return stored$;
  }

  /** From now on the device keeps this draft, and shows what it kept before. */
  keep() {
    this.isKept = true;
    const end = () => {
      this.isReady = true;
      this.changed$.next();
    };
    const patience = timer(LONGEST_READ_MS).subscribe(() => {
      this.isOverdue = true;
      if (this.isWritten) this.tellUnkept();
      end();
    });
    const endReading = () => {
      patience.unsubscribe();
      this.isRead = true;
      this.isOverdue = false;
      (this.isWritten ? this.store() : EMPTY).subscribe(this.firstStored$);
      end();
    };
    AsyncStorage.getItem<Value>(this.key)
      // Once refused, the text would be hidden, and written over with the next letter.
      .pipe(retry(1))
      .subscribe({
        next: (stored) => {
          if (!isPlainRecord(stored) || this.isDropped) return;
          if (this.isWritten) this.readLate(stored as Value);
          else this.value = this.read(stored as Value);
        },
        // An unreadable draft counts as none: it must not lock the record.
        error: endReading,
        complete: endReading,
      });
  }

  /**
   * Another tab keeps something else now. Who has the same text before them follows, so that nobody sends it again; any
   * other text may be another member's.
   */
  follow(before: string | null, after: string | null) {
    const known = JSON.stringify(this.toStored()) ?? null;
    if (!this.isKept || this.isEmpty() || !after || before !== known) return;
    const stored: unknown = parseStored(after);
    if (!isPlainRecord(stored)) return;
    this.value = this.read(stored as Value);
    this.changed$.next();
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

  /** What the device keeps: the value, and what a kind of record adds to it. */
  protected toStored(): object | undefined {
    return this.value;
  }

  protected isEmpty() {
    return !this.value;
  }

  protected read(stored: Value): Value {
    return stored;
  }

  /** What was written while the storage answered is newer than its answer. */
  protected readLate(_stored: Value) {}

  protected store(): Observable<void> {
    if (!this.isKept) return EMPTY;
    if (!this.isRead) {
      if (this.isOverdue) this.tellUnkept();
      return this.firstStored$;
    }
    const stored$ = new ReplaySubject<void>();
    const end = () => stored$.complete();
    this.attempt$.pipe(catchError(() => this.laterAttempts$)).subscribe({ error: end, complete: end });
    return stored$;
  }

  private tellUnkept() {
    if (!this.isDropped && !this.isEmpty()) unkept$.next();
  }
}

/** The record, once the device has told what it keeps of it, and once it is as one waits for it to be. */
export const whenRead = <Kept extends KeptRecord<object>>(
  record: Kept,
  isSettled: (record: Kept) => boolean = () => true,
): Observable<Kept> =>
  record.changed$.pipe(
    startWith(undefined),
    first(() => record.isReady && isSettled(record)),
    map(() => record),
  );
