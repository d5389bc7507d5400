import { map, type Observable } from 'rxjs';
import { MacrosApiService } from '@/api/engageServices';
import type { StoredMacro } from '@/shared/records/macro';
import type { StoreAction } from '@/store/core/actions';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { Epic, EpicBindings } from '@/store/core/epicMiddleware';
import { type Action$, currentOrganizationId$ } from '@/store/core/operators';
import { createdBysSelectors } from '../../workspace/createdBys/slice';
import { spacesSelectors } from '../../workspace/spaces/slice';
import { macrosEpics } from './epics';
import { createMacrosReducer, type MacrosState } from './reducer';
import { MacrosSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    macros: MacrosState;
  }
}

export const macrosAdapter = createEntityAdapter<StoredMacro>({
  selectId: ({ id }) => id,
  sortComparer: false,
});

export const macrosReducer = createMacrosReducer(
  macrosAdapter.getInitialState({ loading: false, loaded: false }),
  macrosAdapter,
);

export const macrosSelectors = new MacrosSelectors(
  (state) => state.macros,
  createdBysSelectors,
  spacesSelectors,
);

type MacroEpic = (
  action$: Action$,
  state$: Observable<MacrosState>,
  macroApi: MacrosApiService,
) => Observable<StoreAction>;

const bind =
  (epic: MacroEpic): Epic =>
  (action$, state$, { ApiContainer }) =>
    epic(action$, state$.pipe(map(macrosSelectors.state)), ApiContainer.get(MacrosApiService));

export const macrosEpicBindings = {
  fetchActiveSpaceItems: (action$, state$) =>
    macrosEpics.fetchActiveSpaceItems(action$, currentOrganizationId$(state$)),
  fetchItems: bind(macrosEpics.fetchItems),
  createItem: bind(macrosEpics.createItem),
  updateItem: bind(macrosEpics.updateItem),
  deleteItem: bind(macrosEpics.deleteItem),
  fetchOrganizationItems: bind(macrosEpics.fetchOrganizationItems),
  fetchItem: bind(macrosEpics.fetchItem),
} satisfies EpicBindings;
