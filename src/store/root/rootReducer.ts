import { combineReducers, type Reducer } from 'redux';
import type { StoreAction } from '../core/actions';
import type { RootState } from '../core/rootState';
import { withRestoredSlices } from './restoredSlices';
import { slices } from './slices';

export const combineSlices = () =>
  combineReducers(
    Object.fromEntries(Object.entries(slices).map(([name, { reducer }]) => [name, reducer])),
  ) as unknown as Reducer<RootState, StoreAction>;

export const rootReducer = withRestoredSlices(combineSlices());
