import { defer, finalize, type Observable } from 'rxjs';
import { KeptRecord } from './KeptRecord';

/** What a member has written about a picture or film, and not saved yet. */
export interface UnsavedMediaTexts {
  altText?: string;
  description?: string;
}

/** The texts of one medium. They are saved with it, not with the post that shows it: so that post has to wait. */
export class MediaTexts extends KeptRecord<UnsavedMediaTexts> {
  private runningCount = 0;

  get isSaving() {
    return this.runningCount > 0;
  }

  get hasUnsaved() {
    return Object.values(this.value ?? {}).some((text) => text !== undefined);
  }

  save<Answer>(request$: Observable<Answer>): Observable<Answer> {
    return defer(() => {
      this.count(1);
      return request$.pipe(finalize(() => this.count(-1)));
    });
  }

  forget() {
    if (this.hasUnsaved) this.write({});
  }

  private count(change: 1 | -1) {
    this.runningCount += change;
    this.changed$.next();
  }
}
