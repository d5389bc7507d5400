import { map } from 'rxjs';
import { TranslateApiService } from '@/api/commonServices';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import type { Translation } from './actions';
import { translateEpics } from './epics';
import { createTranslateReducer, type TranslateState } from './reducer';
import { TranslateSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    translate: TranslateState;
  }
}

export const translateAdapter = createEntityAdapter<Translation>({
  selectId: ({ id }) => id,
  sortComparer: false,
});

const initialState: TranslateState = translateAdapter.getInitialState({ loading: false, loaded: false });

export const translateReducer = createTranslateReducer(initialState, translateAdapter);

export const translateSelectors = new TranslateSelectors((state) => state.translate);

export const translateEpicBindings = {
  translate: (action$, state$, { ApiContainer }) =>
    translateEpics.translate(
      action$,
      (text) => state$.pipe(map(translateSelectors.loadedById(text))),
      ApiContainer.get(TranslateApiService),
    ),
} satisfies EpicBindings;
