import { BehaviorSubject, Observable, Subject } from 'rxjs';
import type { MediaEntity } from '@/shared/records/media';
import type { MediaUploadQueueItem } from '@/shared/utils/media/MediaUploadQueueItem';

/** What happens in one upload queue. */
export class MediaUploadQueueEvents {
  private readonly queueSubject = new BehaviorSubject<readonly MediaUploadQueueItem[]>([]);
  private readonly selectedSubject = new Subject<MediaEntity>();
  private readonly cancelledSubject = new Subject<MediaUploadQueueItem>();
  private readonly completedSubject = new Subject<void>();
  private unheard: MediaEntity[] = [];

  /** Gives the current list at once. */
  readonly queue$ = this.queueSubject.asObservable();
  readonly uploadCancelled$ = this.cancelledSubject.asObservable();
  readonly completed$ = this.completedSubject.asObservable();
  /** Media that were finished while nobody listened wait here for the member to come back. */
  readonly mediaSelected$ = new Observable<MediaEntity>((subscriber) => {
    const listening = this.selectedSubject.subscribe(subscriber);
    for (const media of this.unheard.splice(0)) subscriber.next(media);
    return listening;
  });

  queue(items: readonly MediaUploadQueueItem[]) {
    this.queueSubject.next(items);
  }

  mediaSelected(media: MediaEntity) {
    if (this.selectedSubject.observed) this.selectedSubject.next(media);
    else this.unheard.push(media);
  }

  uploadCancelled(item: MediaUploadQueueItem) {
    this.cancelledSubject.next(item);
  }

  complete() {
    this.unheard = [];
    this.completedSubject.next();
    for (const subject of [
      this.completedSubject,
      this.queueSubject,
      this.selectedSubject,
      this.cancelledSubject,
    ])
      subject.complete();
  }
}
