import type { SentPost } from '@/shared/compose/sentPosts';
import { serviceNow } from '@/shared/utils/serviceClock';
import { KeptRecord } from './KeptRecord';

/** Something that the member does to a record, and has to hear of if it comes to nothing. */
export interface Errand {
  what: 'reply' | 'privateReply' | 'note' | 'macro' | 'post' | 'decision' | 'change';
  recordId: string;
  /** Whose text goes out, where that is not the record's own. */
  draftId?: string;
  /** As the member knows the record: its customer, or its channel and first words. */
  name: string;
  spaceId?: string;
  /** Where the record is opened. */
  page: { name: string; params?: object };
  /** What goes out of a composition that ends with its page: nothing else tells what it was. */
  posts?: SentPost[];
}

/** How it ends. */
export interface Ending {
  fail: (why: string) => void;
  /** It has succeeded, maybe after it was told as a failure. */
  end: () => void;
  /** Whoever would have heard the answer is gone, as after a sign-out: somebody has to look what became of it. */
  leave: () => void;
}

export interface KeptErrand extends Errand {
  /** One and the same record can be tried again, and a late answer speaks of one attempt. */
  id: number;
  /** By the clock of the service. */
  at: number;
  /** Absent as long as it may still succeed. */
  why?: string;
}

export type Failure = KeptErrand & { why: string };

const hasFailed = (errand: KeptErrand): errand is Failure => !!errand.why;

interface Value {
  errands: readonly KeptErrand[];
}

/** What is on its way, and what has failed and was not looked at yet. The device keeps it: the app may end before. */
export class Errands extends KeptRecord<Value> {
  /** From before this start of the app, or left since. */
  private unheard = new Set<number>();

  private get all(): readonly KeptErrand[] {
    return this.value?.errands ?? [];
  }

  /** The oldest first. */
  get failures(): readonly Failure[] {
    return this.all.filter(hasFailed);
  }

  /** What was on its way when the app ended, or its member left. */
  get interrupted(): readonly KeptErrand[] {
    return this.all.filter((errand) => this.unheard.has(errand.id) && !hasFailed(errand));
  }

  /** What is done once more is no longer told as a failure. */
  begin(errand: Errand): Ending {
    const id = Math.random();
    const isSame = ({ recordId, what, draftId }: Errand) =>
      recordId === errand.recordId && what === errand.what && draftId === errand.draftId;
    this.keepOnly((other) => !isSame(other), [{ ...errand, id, at: serviceNow().getTime() }]);
    return {
      fail: (why) => this.fail(id, why),
      end: () => this.end(id),
      leave: () => {
        this.unheard.add(id);
        this.changed$.next();
      },
    };
  }

  fail(id: number, why: string) {
    const failed = this.all.filter((errand) => errand.id === id).map((errand) => ({ ...errand, why }));
    if (failed.length > 0) this.keepOnly((errand) => errand.id !== id, failed);
  }

  end(id: number) {
    this.keepOnly((errand) => errand.id !== id);
  }

  /** For a page of the record, which tells by itself what has failed there; or all of it. */
  take(recordId: string, pageName?: string): readonly Failure[] {
    const taken = this.failures.filter(
      ({ page, recordId: failed }) => failed === recordId && (!pageName || page.name === pageName),
    );
    this.keepOnly((errand) => !taken.includes(errand as Failure));
    return taken;
  }

  /** Of a record that is gone nothing can be mended. But what was written of a post can go on as another one. */
  forget(recordId: string) {
    this.keepOnly((errand) => errand.recordId !== recordId || errand.what === 'post' || !hasFailed(errand));
  }

  private keepOnly(isKept: (errand: KeptErrand) => boolean, added: readonly KeptErrand[] = []) {
    const kept = this.all.filter(isKept);
    if (added.length > 0 || kept.length < this.all.length) this.write({ errands: [...kept, ...added] });
  }

  protected override read(stored: Value) {
    // Later on, it is another tab that sends.
    if (!this.value) this.unheard = new Set(stored.errands.map(({ id }) => id));
    return stored;
  }
}
