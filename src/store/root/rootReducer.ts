import { combineReducers, type Reducer } from 'redux';
import type { StoreAction } from '../core/actions';
import type { RootState } from '../core/rootState';
import { withRestoredSlices } from './restoredSlices';
import { slices } from './slices';

/** The mounted slices, and those that another host adds. */
export const combineSlices = (added: Record<string, (state: never, action: never) => unknown> = {}) =>
  combineReducers({
    ...Object.fromEntries(Object.entries(slices).map(([name, { reducer }]) => [name, reducer])),
    ...(added as Record<string, Reducer>),
  }) as unknown as Reducer<RootState, StoreAction>;

export const rootReducer = withRestoredSlices(combineSlices());
