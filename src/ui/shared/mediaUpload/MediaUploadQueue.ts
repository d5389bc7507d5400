import {
  defer,
  filter,
  finalize,
  map,
  merge,
  type Observable,
  raceWith,
  Subject,
  type Subscription,
  switchMap,
  TimeoutError,
  takeUntil,
  tap,
} from 'rxjs';
import { whenOverdue } from '@/platform/absence/patience';
import type { MediaEntity } from '@/shared/records/media';
import { MediaUploadQueueItem } from '@/shared/utils/media/MediaUploadQueueItem';
import type { MediaSession } from '@/store/publish/medias/useMediaSession';
import type { PickedMedia } from '../mediaPicker/PickedMedia';
import { MediaUploadQueueEvents } from './MediaUploadQueueEvents';

export interface UploadServices {
  upload: (item: MediaUploadQueueItem, spaceId: string | undefined) => Observable<MediaEntity>;
  startSession: () => MediaSession;
  /** It is up, or not wanted any more. */
  drop: (item: MediaUploadQueueItem) => void;
  report: (item: MediaUploadQueueItem, error: unknown) => void;
}

/**
 * Of a record in which each medium has its place from the moment at which it was picked: whichever is up first, the order
 * is the member's.
 */
interface Places {
  hold: (place: string) => void;
  fill: (place: string, media: MediaEntity) => void;
  free: (place: string) => void;
}

/** `part`: of the record, such as a form of a post. */
interface PlacesOfParts extends Omit<Places, 'hold'> {
  hold: (place: string, part: string) => void;
}

const changes = new Subject<void>();

/** On a dead connection some systems wait for ever, without a word. */
const LONGEST_STANDSTILL_MS = 120_000;

/** However long a film takes, its progress is told all the time. */
const whenStuck = ({ progress$ }: MediaUploadQueueItem): Observable<never> =>
  progress$.pipe(
    switchMap(() => whenOverdue(LONGEST_STANDSTILL_MS)),
    map(() => {
      throw new TimeoutError();
    }),
  );

/** The uploads for one record. They go on when its screen is left, and end up nowhere else. */
export class MediaUploadQueue {
  readonly events = new MediaUploadQueueEvents();
  /** In the order in which they were picked. */
  items: readonly MediaUploadQueueItem[] = [];
  private session?: Subscription;

  constructor(
    private readonly services: UploadServices,
    /** None where finished media go to whoever listens. */
    private readonly findPlaces: () => Places | undefined = () => undefined,
  ) {}

  add(picked: PickedMedia, spaceId: string | undefined) {
    if ('media' in picked) {
      this.events.mediaSelected(picked.media);
      return;
    }
    const item = new MediaUploadQueueItem(picked);
    this.setItems([...this.items, item]);
    this.findPlaces()?.hold(item.place);
    this.upload(item, spaceId);
  }

  cancel(item: MediaUploadQueueItem) {
    this.events.uploadCancelled(item);
    this.findPlaces()?.free(item.place);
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
        raceWith(whenStuck(item)),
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
          outcomes.set(item.place, media.id);
          const places = this.findPlaces();
          if (places) places.fill(item.place, media);
          else events.mediaSelected(media);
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
    for (const item of this.items) if (!items.includes(item)) this.services.drop(item);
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

/** The places of each record, by the screens that show it; the latest counts. */
const holders = new Map<string, PlacesOfParts[]>();
/** Who fills the places of a record that no screen shows. */
const keepers = new Map<string, Places['fill']>();
/** The medium that each file has become, by its place. */
const outcomes = new Map<string, string>();

const doNothing = () => {};

const findPlaces = (id: string): Places | undefined => {
  const recordId = [...holders.keys()].find((one) => isWithin(id, one));
  if (!recordId) return undefined;
  const holder = holders.get(recordId)?.at(-1);
  const fill = holder?.fill ?? keepers.get(recordId);
  return {
    hold: (place) => holder?.hold(place, id.slice(recordId.length + 1)),
    free: holder?.free ?? doNothing,
    fill: (place, media) => fill?.(place, media),
  };
};

/** The upload queue of each record that had one since the member signed in. */
export const mediaUploadQueues = {
  of: (recordId: string, getServices: () => UploadServices) => {
    const known = queues.get(recordId);
    if (known) return known;
    const queue = new MediaUploadQueue(getServices(), () => findPlaces(recordId));
    queues.set(recordId, queue);
    return queue;
  },
  /** Emits when the uploads of any record change. */
  changes$: changes.asObservable(),
  /** What was tried and failed does not count. */
  countRunning: (recordId: string) =>
    queuesWithin(recordId).flatMap(([, { items }]) => items.filter(({ uploading }) => uploading)).length,
  /**
   * From now on, whatever is picked for the record and its parts has a place there. To be called off by the answer;
   * `fillLater` hears of what is up after that.
   */
  keepPlaces: (recordId: string, places: PlacesOfParts, fillLater: Places['fill'] = doNothing) => {
    holders.set(recordId, [...(holders.get(recordId) ?? []), places]);
    keepers.set(recordId, fillLater);
    return () => {
      const others = holders.get(recordId)?.filter((one) => one !== places);
      if (others) holders.set(recordId, others);
    };
  },
  /** What stands in a place: its medium, the place itself while the file goes up, nothing if the app was ended meanwhile. */
  lookAtPlace: (place: string) => {
    const isOpen = [...queues.values()].some(({ items }) => items.some((item) => item.place === place));
    return isOpen ? place : outcomes.get(place);
  },
  /** For a record that was sent or given up: nothing of it may reach the next one of that name. */
  end: (recordId: string) => {
    holders.delete(recordId);
    keepers.delete(recordId);
    for (const [id, queue] of queuesWithin(recordId)) {
      queues.delete(id);
      queue.end();
    }
  },
  endAll: () => {
    const ended = [...queues.values()];
    queues.clear();
    holders.clear();
    keepers.clear();
    outcomes.clear();
    for (const queue of ended) queue.end();
  },
};
