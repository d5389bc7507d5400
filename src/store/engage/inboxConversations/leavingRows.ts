import type { ConversationState, StoredConversation } from '@/shared/records/conversation';
import { isDeepEqual } from '@/shared/utils/isDeepEqual';
import type { StoreAction } from '@/store/core/actions';

/** The last change of a conversation's state that the service has not answered yet. */
export interface StateChange {
  action: StoreAction;
  /** Those of the same conversation that were sent before it, and may equal it. */
  earlier: readonly StoreAction[];
  state: ConversationState;
  /** What is known last of the conversation. */
  row?: StoredConversation;
  /** The list in which it stood; absent where it was not listed. */
  order?: readonly string[];
}

export type StateChanges = Record<string, StateChange>;

/** Other hosts name a request by an equal one. */
export const isAnswered = ({ action, earlier }: StateChange, request?: StoreAction) =>
  request !== undefined && isDeepEqual(action, request) && !earlier.includes(request);

/** Where an id belongs among those that are left of the list in which it stood. */
const placeOf = (ids: readonly string[], id: string, order: readonly string[]) => {
  const former = order.indexOf(id);
  for (let i = former - 1; i >= 0; i--) {
    const before = ids.indexOf(order[i]!);
    if (before >= 0) return before + 1;
  }
  for (let i = former + 1; i < order.length; i++) {
    const after = ids.indexOf(order[i]!);
    if (after >= 0) return after;
  }
  return 0;
};

export const putBack = (ids: readonly string[], id: string, order: readonly string[]): string[] => {
  if (ids.includes(id)) return [...ids];
  const place = placeOf(ids, id, order);
  return [...ids.slice(0, place), id, ...ids.slice(place)];
};

/** The list as if nothing had been taken out: the order that the next row to leave remembers. */
export const fullOrder = (ids: readonly string[], changes: StateChanges): readonly string[] =>
  Object.entries(changes).reduce<readonly string[]>(
    (order, [id, change]) => (change.order ? putBack(order, id, change.order) : order),
    ids,
  );
