import type { NavFolder } from '@/shared/records/navFolder';
import { spaceEndActions } from '@/store/core/contextActions';
import { createReducer } from '@/store/core/reducers';
import { type NavArea, type NavFolderLoadState, navFoldersActions } from './actions';

export interface NavFoldersState {
  data: Record<NavArea, NavFolder[]>;
  loadStates: Record<NavArea, NavFolderLoadState>;
  currentItems: Record<NavArea, string>;
}

export const initialNavFoldersState: NavFoldersState = { data: {}, loadStates: {}, currentItems: {} };

const { fetchItems, setCurrentItemId, setItems, setLoadState, updateItem } = navFoldersActions;

const holds = (folders: readonly NavFolder[], itemId: string | undefined) =>
  folders.some(({ items }) => items?.some(({ id }) => id === itemId));

/** A chosen item that is gone is no longer chosen, or the area would stay empty. */
const withFolders = (state: NavFoldersState, navArea: NavArea, items: NavFolder[]): NavFoldersState => {
  const { [navArea]: chosen, ...others } = state.currentItems;
  return {
    ...state,
    data: { ...state.data, [navArea]: items },
    currentItems: chosen === undefined || holds(items, chosen) ? state.currentItems : others,
  };
};

export const createNavFoldersReducer = (initialState: NavFoldersState) =>
  createReducer(initialState)
    .handleAction([fetchItems.success, setItems], (state, { payload }) =>
      withFolders(state, payload.navArea, payload.items),
    )
    .handleAction(updateItem.success, (state, { payload }) => ({
      ...state,
      data: {
        ...state.data,
        [payload.navArea]: (state.data[payload.navArea] ?? []).map((folder) =>
          folder.id === payload.id ? { ...folder, ...payload } : folder,
        ),
      },
    }))
    .handleAction(setLoadState, (state, { payload: { navArea, loadState } }) => ({
      ...state,
      loadStates: { ...state.loadStates, [navArea]: loadState },
    }))
    .handleAction(setCurrentItemId, (state, { payload: { navArea, itemId } }) => ({
      ...state,
      currentItems: { ...state.currentItems, [navArea]: itemId },
    }))
    .handleAction(spaceEndActions, () => initialState);
