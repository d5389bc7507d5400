import {
  defer,
  filter,
  finalize,
  merge,
  type Observable,
  Subject,
  type Subscription,
  takeUntil,
  tap,
} from 'rxjs';
import type { MediaEntity } from '@/shared/records/media';
import { MediaUploadQueueItem } from '@/shared/utils/media/MediaUploadQueueItem';
import type { MediaSession } from '@/store/publish/medias/useMediaSession';
import type { PickedMedia } from '../mediaPicker/PickedMedia';
import { MediaUploadQueueEvents } from './MediaUploadQueueEvents';

export interface UploadServices {
  upload: (item: MediaUploadQueueItem, spaceId: string | undefined) => Observable<MediaEntity>;
  startSession: () => MediaSession;
  report: (item: MediaUploadQueueItem, error: unknown) => void;
}

const changes = new Subject<void>();

/** The uploads for one record. They go on when its screen is left, and end up nowhere else. */
export class MediaUploadQueue {
  readonly events = new MediaUploadQueueEvents();
  /** In the order in which they were picked. */
  items: readonly MediaUploadQueueItem[] = [];
  private session?: Subscription;

  constructor(private readonly services: UploadServices) {}

  add(picked: PickedMedia, spaceId: string | undefined) {
    if ('media' in picked) {
      this.events.mediaSelected(picked.media);
      return;
    }
    const item = new MediaUploadQueueItem(picked);
    this.setItems([...this.items, item]);
    this.upload(item, spaceId);
  }

  cancel(item: MediaUploadQueueItem) {
    this.events.uploadCancelled(item);
    this.remove(item);
  }

  retry(item: MediaUploadQueueItem, spaceId: string | undefined) {
    if (item.uploading) return;
    item.failed = false;
    item.progress = 0;
    this.upload(item, spaceId);
  }

  end() {
    for (const item of this.items) item.complete();
    this.setItems([]);
    this.events.complete();
  }

  private upload(item: MediaUploadQueueItem, spaceId: string | undefined) {
    const { events, services } = this;
    const isCancelled$ = events.uploadCancelled$.pipe(filter((cancelled) => cancelled === item));
    item.uploading = true;
    this.tellStates();
    defer(() => services.upload(item, spaceId))
      .pipe(
        tap((media) => {
          // An empty answer is no picture, whatever its status says.
          if (!media?.id) throw new Error('The service did not name the medium');
        }),
        takeUntil(merge(isCancelled$, events.completed$)),
        finalize(() => {
          item.uploading = false;
          this.tellStates();
        }),
      )
      .subscribe({
        next: (media) => {
          item.media = media;
          item.uploaded = true;
          events.mediaSelected(media);
          this.remove(item);
        },
        error: (error: unknown) => {
          services.report(item, error);
          item.uploaded = false;
          item.failed = true;
          item.progress = 0;
        },
      });
  }

  private remove(item: MediaUploadQueueItem) {
    item.complete();
    this.setItems(this.items.filter((other) => other !== item));
  }

  /** The member has left the organization, or the app: nothing of this may reach what they do next. */
  private retireQueue() {
    for (const item of this.items) {
      this.events.uploadCancelled(item);
      item.complete();
    }
    this.setItems([]);
  }

  /** Whoever holds back a text until its media are there needs to know when an upload starts or fails. */
  private tellStates() {
    this.setItems([...this.items]);
  }

  private setItems(items: readonly MediaUploadQueueItem[]) {
    this.items = items;
    this.events.queue(items);
    changes.next();
    if (items.length === 0) {
      this.session?.unsubscribe();
      this.session = undefined;
    } else {
      this.session ??= this.services.startSession().ended$.subscribe(() => this.retireQueue());
    }
  }
}

const queues = new Map<string, MediaUploadQueue>();

const isWithin = (id: string, recordId: string) => id === recordId || id.startsWith(`${recordId}/`);

/** Those of a record, and of its parts such as the forms of a post. */
const queuesWithin = (recordId: string) => [...queues].filter(([id]) => isWithin(id, recordId));

type Keep = (media: MediaEntity, part: string) => boolean;

/** By record: also for parts of it that come up later. */
const keepers = new Map<string, Keep>();

const keepUnheard = (id: string, media: MediaEntity) =>
  [...keepers].some(
    ([recordId, keep]) => isWithin(id, recordId) && keep(media, id.slice(recordId.length + 1)),
  );

/** The upload queue of each record that had one since the member signed in. */
export const mediaUploadQueues = {
  of: (recordId: string, getServices: () => UploadServices) => {
    const known = queues.get(recordId);
    if (known) return known;
    const queue = new MediaUploadQueue(getServices());
    queue.events.whenUnheard((media) => keepUnheard(recordId, media));
    queues.set(recordId, queue);
    return queue;
  },
  /** Emits when the uploads of any record change. */
  changes$: changes.asObservable(),
  /** What was tried and failed does not count. */
  countRunning: (recordId: string) =>
    queuesWithin(recordId).flatMap(([, { items }]) => items.filter(({ uploading }) => uploading)).length,
  /** Where media go that are up while nobody listens, with the part of the record that they were picked for. */
  whenUnheard: (recordId: string, keep: Keep) => {
    keepers.set(recordId, keep);
  },
  /** For a record that was sent or given up: nothing of it may reach the next one of that name. */
  end: (recordId: string) => {
    keepers.delete(recordId);
    for (const [id, queue] of queuesWithin(recordId)) {
      queues.delete(id);
      queue.end();
    }
  },
  endAll: () => {
    const ended = [...queues.values()];
    queues.clear();
    keepers.clear();
    for (const queue of ended) queue.end();
  },
};
