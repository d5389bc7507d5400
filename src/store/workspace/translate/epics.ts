import { map, mergeMap, type Observable, take } from 'rxjs';
import type { TranslateApiService } from '@/api/commonServices';
import { type Action$, filterAsync, isOfType } from '@/store/core/operators';
import { read } from '@/store/core/requests';
import { translateActions } from './actions';

const { translate } = translateActions;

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
      mergeMap(
        read(action$, translate, ({ payload: text }) => translateApi.getTranslateByText(text), {
          results: (response, succeed, { payload: text }) => [succeed({ id: text, response })],
        }),
      ),
    ),
};
