/*
 * Puts the category slice together, from adapter and empty state to reducer, selectors and bound
 * epics, each built from the constants above it. The epics receive the current space's id, the
 * slice's state and the category service from here.
 */
import { CategoryApiService } from '@/api/publishServices';
import type { PublishCategory } from '@/shared/records/publishCategory';
import { bindEpic, service, watch } from '@/store/core/bindEpic';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { currentSpaceId$ } from '@/store/core/operators';
import { categoriesEpics } from './epics';
import { type CategoriesState, createCategoriesReducer } from './reducer';
import { CategoriesSelectors } from './selectors';

/**
 * Merges the slice into `RootState`, so that the selector below can read `state.categories` with
 * its type.
 */
declare module '@/store/core/rootState' {
  interface RootState {
    categories: CategoriesState;
  }
}

export const categoriesAdapter = createEntityAdapter<PublishCategory>();

/**
 * Also the state that the reducer returns to when the space ends, so `loaded` is false again for
 * the next space.
 */
const initialState: CategoriesState = categoriesAdapter.getInitialState({ loading: false, loaded: false });

export const categoriesReducer = createCategoriesReducer(initialState, categoriesAdapter);

export const categoriesSelectors = new CategoriesSelectors((state) => state.categories);

export const categoriesEpicBindings = {
  fetchActiveSpaceItems: bindEpic(categoriesEpics.fetchActiveSpaceItems, currentSpaceId$),
  fetchItems: bindEpic(
    categoriesEpics.fetchItems,
    watch(categoriesSelectors.state),
    service(CategoryApiService),
  ),
} satisfies EpicBindings;
