import { EMPTY, type Observable } from 'rxjs';
import type { NoteDraft, NoteMacro } from '@/shared/records/draft';
import { Delivery } from './Delivery';
import { Draft } from './Draft';

interface Stored extends NoteDraft {
  owed?: NoteMacro[];
}

/**
 * The unsent note of a record. A macro runs only once its note is there, and the app may be closed in between: so its
 * actions are kept until they have run, or the member wants them no more.
 */
export class UnsentNote extends Draft<NoteDraft> {
  private owed: readonly NoteMacro[] = [];
  private readonly running = new Set<NoteMacro>();
  /** A note can be found in the thread and then be answered: its macro is owed once. */
  private readonly known = new WeakSet<NoteMacro>();

  /** Those of notes that are there, the newest last. They did not run, or nobody knows whether they did. */
  get unrun(): NoteMacro[] {
    return this.owed.filter((macro) => !this.running.has(macro));
  }

  get isRunning() {
    return this.running.size > 0;
  }

  run(macro: NoteMacro, request$: Observable<unknown>): Observable<unknown> {
    if (this.running.has(macro)) return EMPTY;
    const delivery = new Delivery();
    delivery.changed$.subscribe(() => {
      if (delivery.isRunning) this.running.add(macro);
      else this.running.delete(macro);
      this.changed$.next();
    });
    return delivery.send(request$, () => this.forget(macro));
  }

  forget(macro: NoteMacro) {
    this.owed = this.owed.filter((other) => other !== macro);
    this.store();
    this.changed$.next();
  }

  protected override get isUnsettled() {
    return super.isUnsettled || this.owed.length > 0;
  }

  protected override arrived(note: NoteDraft) {
    const { macro } = note;
    if (macro && !this.known.has(macro)) {
      this.known.add(macro);
      this.owed = [...this.owed, macro];
    }
    super.arrived(note);
    this.store();
  }

  protected override toStored() {
    return this.owed.length > 0 ? { ...super.toStored(), owed: this.owed } : super.toStored();
  }

  protected override isEmpty() {
    return super.isEmpty() && this.owed.length === 0;
  }

  protected override read({ owed = [], ...note }: Stored) {
    this.owed = owed;
    return super.read(note);
  }
}
