import { type Observable, takeUntil, timer } from 'rxjs';
import type { SentPost } from '@/shared/compose/sentPosts';
import type { PublishPost } from '@/shared/records/publishPost';
import { Delivery } from './Delivery';
import { KeptRecord } from './KeptRecord';

// A storage that never answers must not keep the member from sending.
const LONGEST_WRITE_MS = 2_000;

interface Sent {
  posts?: SentPost[];
  /** The stored draft that went out. */
  draft?: string;
  /** The service has it. Until then it may have it: an answer can be lost, and an app closed before it comes. */
  isOut?: boolean;
}

/** What went out last from the composer of one space, or from the editor of one post. */
export class PostOutbox extends KeptRecord<Sent> {
  private readonly delivery = new Delivery();

  constructor(key: string) {
    super(key);
    this.delivery.changed$.subscribe(this.changed$);
  }

  /** On its way, and no answer yet: nobody may change it or send it again. */
  get isSending() {
    return this.delivery.isRunning;
  }

  /** Of what is on its way, for whoever opens its draft meanwhile. */
  get answer$() {
    return this.delivery.answer$ as Observable<PublishPost[]> | undefined;
  }

  /** What may be out already. Before the same can go again, somebody has to look what the service holds. */
  get unsure(): SentPost[] {
    return (!this.isSending && this.value?.posts) || [];
  }

  /**
   * Notes what has become known of them since, as what the app has chosen by itself. The model of posts is not needed
   * where a member starts.
   */
  amend(toAmended: (posts: readonly SentPost[]) => SentPost[]) {
    const posts = this.unsure;
    if (posts.length > 0) this.write({ ...this.value, posts: toAmended(posts) });
  }

  /** Whether the service has this draft. It may still be stored, as when the member had signed out meanwhile. */
  hasSent(draft: string | undefined) {
    return this.value?.isOut === true && !!draft && this.value.draft === draft;
  }

  deliver(request$: Observable<PublishPost[]>): Observable<PublishPost[]> {
    return this.delivery.send(request$);
  }

  /** To be noted before the service hears of it. Ends once the device has it. */
  note(sent: Sent): Observable<void> {
    return this.write(sent).pipe(takeUntil(timer(LONGEST_WRITE_MS)));
  }

  /** The draft is gone too: whatever is sent next is another post. */
  forget() {
    this.write({});
  }

  /** A late answer says nothing about what has gone out since. */
  confirm(sent: Sent) {
    if (this.value === sent) this.write({ ...sent, isOut: true });
  }

  /** That nothing went out says something too: another tab may have sent the first post. */
  protected override isEmpty() {
    return false;
  }
}
