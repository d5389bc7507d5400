import type { PublishPost } from './publishPost';

/** What a member can decide about a post. One decision is on its way at a time. */
export type PostDecision = 'approve' | 'reject' | 'recall' | 'sendNow' | 'delete';

export interface TakenDecision {
  name: PostDecision;
  /** What goes out with it, such as the words of a rejection. */
  payload: unknown;
  /** The post as it stood on the screen when the member decided. */
  seen: PublishPost;
  /** Under which ids they can be asked: a group is asked as one, and any of its members answers for it. */
  own: readonly string[];
}

/** The service has not said whether it took this one. */
export interface UnansweredDecision extends TakenDecision {
  /** By the clock of the service. */
  at: number;
}
