import { filter, map, type Observable, withLatestFrom } from 'rxjs';
import { isUnavailableApiError } from '@/api/http/ApiError';
import { isActionOf, type StoreAction } from '@/store/core/actions';
import { spaceEndActions } from '@/store/core/contextActions';
import { type Action$, isOfType } from '@/store/core/operators';
import { entityStoriesActions } from './actions';

const { fetchItem } = entityStoriesActions;

/** The id of the record that is open: a screen that opens one asks for its notes. Nothing comes while there is none. */
export const withOpenRecord =
  (action$: Action$) =>
  (source$: Observable<unknown>): Observable<string> => {
    const asked$ = action$.pipe(
      // Another space has other records, and one that is gone has no notes.
      isOfType([fetchItem, fetchItem.fail, ...spaceEndActions]),
      filter(
        (action: StoreAction) => !isActionOf(fetchItem.fail, action) || isUnavailableApiError(action.payload),
      ),
    );
    return source$.pipe(
      withLatestFrom(asked$),
      map(([, asked]) => asked),
      filter((asked) => isActionOf(fetchItem, asked)),
      map(({ payload: id }) => id),
    );
  };
