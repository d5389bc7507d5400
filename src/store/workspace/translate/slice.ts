import { TranslateApiService } from '@/api/commonServices';
import { bindEpic, service, watchEach } from '@/store/core/bindEpic';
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

export const translateAdapter = createEntityAdapter<Translation>();

const initialState: TranslateState = translateAdapter.getInitialState({ loading: false, loaded: false });

export const translateReducer = createTranslateReducer(initialState, translateAdapter);

export const translateSelectors = new TranslateSelectors((state) => state.translate);

export const translateEpicBindings = {
  translate: bindEpic(
    translateEpics.translate,
    watchEach((text) => translateSelectors.loadedById(text)),
    service(TranslateApiService),
  ),
} satisfies EpicBindings;
