import { combineReducers } from 'redux';

/** The state of the store: one line a slice, in the order in which the slices handle an action. */
export const sliceReducers = {};

export type RootState = { [K in keyof typeof sliceReducers]: ReturnType<(typeof sliceReducers)[K]> };

export const rootReducer = combineReducers(sliceReducers);
