import { catchError, map, mergeMap, type Observable, of, take } from 'rxjs';
import type { TranslateApiService } from '@/api/commonServices';
import type { ApiError } from '@/api/http/ApiError';
import { type Action$, filterAsync, isOfType } from '@/store/core/operators';
import { translateActions } from './actions';

const { translate, translateFail, translateSuccess } = translateActions;

export const translateEpics = {
  translate: (
    action$: Action$,
    isStored: (text: string) => Observable<boolean>,
    translateApi: TranslateApiService,
  ) =>
    action$.pipe(
      isOfType(translate),
      filterAsync(({ payload: text }) =>
        isStored(text).pipe(
          take(1),
          map((stored) => !stored),
        ),
      ),
      mergeMap((action) =>
        translateApi.getTranslateByText(action.payload).pipe(
          map((response) => translateSuccess({ id: action.payload, response }, action)),
          catchError((error: ApiError) => of(translateFail(error, action))),
        ),
      ),
    ),
};
