import { concatMap, defer, finalize, type Observable } from 'rxjs';
import { isActionOf, type StoreAction } from '@/store/core/actions';
import { type Action$, isOfType } from '@/store/core/operators';
import { associatedMessagesActions } from './actions';

const { executeMacroActionsSuccess, fetchItem, fetchItemSuccess, updateItemSuccess, updateSentimentSuccess } =
  associatedMessagesActions;

const isAnswer = isActionOf([
  fetchItemSuccess,
  updateItemSuccess,
  updateSentimentSuccess,
  executeMacroActionsSuccess,
]);
const isList = isActionOf(associatedMessagesActions.upsertMany);

const messageIdsIn = (action: StoreAction): string[] => {
  if (action.isLate) return [];
  if (isList(action)) return action.payload.map(({ id }) => id);
  return isAnswer(action) ? [action.payload.id] : [];
};

/**
 * Round one request that brings messages. Of two answers that overlap, nothing tells which message is the newer one,
 * so it is read once more.
 */
export const rereadOverlapping = (
  action$: Action$,
  answer$: Observable<StoreAction>,
): Observable<StoreAction> =>
  defer(() => {
    const answered = new Set<string>();
    const listening = action$
      .pipe(
        isOfType([fetchItemSuccess, updateItemSuccess, updateSentimentSuccess, executeMacroActionsSuccess]),
      )
      .subscribe(({ payload }) => answered.add(payload.id));
    return answer$.pipe(
      concatMap((action) => [
        action,
        ...messageIdsIn(action)
          .filter((id) => answered.has(id))
          .map((id) => fetchItem(id)),
      ]),
      finalize(() => listening.unsubscribe()),
    );
  });
