/*
 * Puts the macros part of the store together when the module loads: the reducer, one selectors
 * object over the root state, and the epics bound to what they read and call. The selectors have
 * to exist before the state is watched, because the bindings take their state from them.
 */
import { MacrosApiService } from '@/api/engageServices';
import type { StoredMacro } from '@/shared/records/macro';
import { bindEpic, service, watch } from '@/store/core/bindEpic';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { currentOrganizationId$ } from '@/store/core/operators';
import { createdBysSelectors } from '../../workspace/createdBys/slice';
import { spacesSelectors } from '../../workspace/spaces/slice';
import { macrosEpics } from './epics';
import { createMacrosReducer, type MacrosState } from './reducer';
import { MacrosSelectors } from './selectors';

/**
 * Merges the key into the root state's type, which lets the selector below read state.macros. This
 * changes types only; the reducer has to be mounted under the same key.
 */
declare module '@/store/core/rootState' {
  interface RootState {
    macros: MacrosState;
  }
}

export const macrosAdapter = createEntityAdapter<StoredMacro>();

export const macrosReducer = createMacrosReducer(
  macrosAdapter.getInitialState({ loading: false, loaded: false }),
  macrosAdapter,
);

export const macrosSelectors = new MacrosSelectors(
  (state) => state.macros,
  createdBysSelectors,
  spacesSelectors,
);

const ownState = watch(macrosSelectors.state);
const api = service(MacrosApiService);

/**
 * The active space epic gets just the organization's id, the others the macros state and the
 * service. With satisfies, the bindings are checked while each key keeps its own type.
 */
export const macrosEpicBindings = {
  fetchActiveSpaceItems: bindEpic(macrosEpics.fetchActiveSpaceItems, currentOrganizationId$),
  fetchItems: bindEpic(macrosEpics.fetchItems, ownState, api),
  createItem: bindEpic(macrosEpics.createItem, ownState, api),
  updateItem: bindEpic(macrosEpics.updateItem, ownState, api),
  deleteItem: bindEpic(macrosEpics.deleteItem, ownState, api),
  fetchOrganizationItems: bindEpic(macrosEpics.fetchOrganizationItems, ownState, api),
  fetchItem: bindEpic(macrosEpics.fetchItem, ownState, api),
} satisfies EpicBindings;
