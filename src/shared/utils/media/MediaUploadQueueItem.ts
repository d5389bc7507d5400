import { BehaviorSubject, combineLatest, type Observable } from 'rxjs';
import type { PickedFile } from '@/platform/uploadFile/PickedFile';
import type { MediaEntity, MediaType } from '@/shared/records/media';
import { MediaHelper } from './MediaHelper';

/** A file of the device, a picture on the web, or a file object; `target` is what the medium is meant for. */
type MediaUploadData<Target = unknown> = { target?: Target } & (
  | { asset: PickedFile; mediaType: MediaType }
  | { url: string; mediaType: MediaType }
  | { file: { type: string } }
);

let count = 0;

const PLACE = 'upload:';
const toPlace = (id: number) => `${PLACE}${Date.now()}-${id}`;
/** Whether this is no medium of the service yet. */
export const isUploadPlace = (mediaId: string) => mediaId.startsWith(PLACE);

/** One file on its way to the service. Who watches a value is told the current one at once. */
export class MediaUploadQueueItem<Target = unknown> {
  readonly nextId = count++;
  /** Stands in a post for the medium until it is up: unlike any other, also of an earlier run of the app. */
  readonly place = toPlace(this.nextId);
  readonly isFile: boolean;
  readonly mediaType: MediaType | null | undefined;
  /** What the service made of the file. */
  media?: MediaEntity;

  private isCompleted = false;
  private readonly progressSubject = new BehaviorSubject(0);
  private readonly uploadedSubject = new BehaviorSubject(false);
  private readonly uploadingSubject = new BehaviorSubject(false);
  private readonly failedSubject = new BehaviorSubject(false);

  readonly progress$: Observable<number> = this.progressSubject.asObservable();
  readonly uploaded$: Observable<boolean> = this.uploadedSubject.asObservable();
  readonly uploading$: Observable<boolean> = this.uploadingSubject.asObservable();
  readonly failed$: Observable<boolean> = this.failedSubject.asObservable();
  readonly state$ = combineLatest([this.progress$, this.uploaded$, this.uploading$, this.failed$]);

  constructor(readonly data: MediaUploadData<Target>) {
    this.isFile = 'file' in data;
    this.mediaType = 'mediaType' in data ? data.mediaType : MediaHelper.mediaType(data.file);
  }

  get target() {
    return this.data.target;
  }

  /** Percent. */
  get progress() {
    return this.progressSubject.value;
  }
  set progress(value) {
    this.tell(this.progressSubject, value);
  }

  get uploaded() {
    return this.uploadedSubject.value;
  }
  set uploaded(value) {
    this.tell(this.uploadedSubject, value);
  }

  get uploading() {
    return this.uploadingSubject.value;
  }
  set uploading(value) {
    this.tell(this.uploadingSubject, value);
  }

  get failed() {
    return this.failedSubject.value;
  }
  set failed(value) {
    this.tell(this.failedSubject, value);
  }

  private tell<Value>(subject: BehaviorSubject<Value>, value: Value) {
    if (!this.isCompleted) subject.next(value);
  }

  /** Ends the streams. What a late answer sets after that is ignored. */
  complete() {
    this.isCompleted = true;
    this.progressSubject.complete();
    this.uploadedSubject.complete();
    this.uploadingSubject.complete();
    this.failedSubject.complete();
  }
}
