import { filter, merge, type Observable } from 'rxjs';
import type { ConversationThread } from '@/shared/records/message';
import { whenSpaceEnds } from '@/store/core/lifetimes';
import { type Action$, isOfType } from '@/store/core/operators';
import { type OfSectionThread, projectSectionsActions } from './actions';

// The conversation that is open in an inbox section.

const {
  fetchSectionConversationMessages: fetchMessages,
  readSectionConversation,
  syncSectionThreadCancel,
  syncSectionThreadInit,
} = projectSectionsActions;

/** The thread that the store holds of a conversation, as it changes. */
export type ThreadById = (conversationId: string) => Observable<ConversationThread | undefined>;

export const keyOf = ({ sectionId, conversationId }: OfSectionThread) => `${sectionId}:${conversationId}`;
export const isSameThread = (one: OfSectionThread, other: OfSectionThread) => keyOf(one) === keyOf(other);

/** For a thread in which anything may have changed without a word: everything that is held of it. */
export const readAnew = (thread: OfSectionThread) => [
  fetchMessages({ ...thread, cursorType: 'before', isAnew: true }),
  readSectionConversation(thread),
];

/** Emits when the thread is left, or followed anew. */
export const whenThreadSyncEnds = (action$: Action$, thread: OfSectionThread) =>
  merge(
    whenSpaceEnds(action$),
    action$.pipe(
      isOfType([syncSectionThreadCancel, syncSectionThreadInit]),
      filter(({ payload }) => isSameThread(payload, thread)),
    ),
  );
