import { concatMap, defer, finalize, type Observable } from 'rxjs';
import { isActionOf, type StoreAction } from '@/store/core/actions';
import { type Action$, isOfType } from '@/store/core/operators';
import { associatedMessagesActions } from './actions';

const { executeMacroActions, fetchItem, updateItem, updateSentiment, upsertMany } = associatedMessagesActions;

const ANSWERS = [fetchItem, updateItem, updateSentiment, executeMacroActions].map(({ success }) => success);
const isAnswer = isActionOf(ANSWERS);
const isList = isActionOf(upsertMany);

const messageIdsIn = (action: StoreAction): string[] => {
  if (action.isLate) return [];
  if (isList(action)) return action.payload.map(({ id }) => id);
  return isAnswer(action) ? [action.payload.id] : [];
};

/**
 * Round a request that brings messages. Of two answers that overlap, nothing tells which message is the newer one, so it
 * is read once more.
 */
export const rereadOverlapping =
  <Start extends StoreAction>(action$: Action$, answer: (start: Start) => Observable<StoreAction>) =>
  (start: Start): Observable<StoreAction> =>
    defer(() => {
      const answered = new Set<string>();
      const listening = action$.pipe(isOfType(ANSWERS)).subscribe(({ payload }) => answered.add(payload.id));
      return answer(start).pipe(
        concatMap((action) => [
          action,
          ...messageIdsIn(action)
            .filter((id) => answered.has(id))
            .map((id) => fetchItem(id)),
        ]),
        finalize(() => listening.unsubscribe()),
      );
    });
