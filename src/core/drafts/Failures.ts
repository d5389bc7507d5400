import { KeptRecord } from './KeptRecord';

/** Something that the member did and that did not reach the service, told to them once they are at something else. */
export interface Failure {
  what: 'reply' | 'note' | 'macro' | 'decision';
  recordId: string;
  /** As the member knows the record: its customer, or its channel and first words. */
  name: string;
  /** What the service says about it. */
  why: string;
  spaceId?: string;
  /** Where the record is opened. */
  page: { name: string; params?: object };
}

const NONE: readonly Failure[] = [];

/** What nobody has looked at yet. The device keeps it: the app may be closed before. */
export class Failures extends KeptRecord<{ all: readonly Failure[] }> {
  get all(): readonly Failure[] {
    return this.value?.all ?? NONE;
  }

  /** The newest last. What fails once more takes its own place. */
  add(failure: Failure) {
    const isSame = ({ recordId, what }: Failure) => recordId === failure.recordId && what === failure.what;
    const all = this.all.some(isSame)
      ? this.all.map((other) => (isSame(other) ? failure : other))
      : [...this.all, failure];
    this.write({ all });
  }

  remove(failure: Failure) {
    if (this.all.includes(failure)) this.write({ all: this.all.filter((other) => other !== failure) });
  }

  /** For the page of a record, which tells them itself. */
  take(recordId: string): readonly Failure[] {
    const taken = this.all.filter((failure) => failure.recordId === recordId);
    if (taken.length > 0) this.write({ all: this.all.filter((failure) => !taken.includes(failure)) });
    return taken;
  }
}
