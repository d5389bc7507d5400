import type { Reducer } from 'redux';
import { createActionFactory, type EntityId, isActionOf, type StoreAction } from '../core/actions';

/** What the device keeps of the store: these fields of these slices, and nothing else. */
export const PERSISTED_FIELDS = {
  spacePrefs: ['entities', 'ids'],
  spaces: ['currentItemId'],
} as const;

export type PersistedSlice = keyof typeof PERSISTED_FIELDS;
export type SliceFields = Record<string, unknown>;

export const rehydrate =
  createActionFactory('persist/REHYDRATE')<Partial<Record<PersistedSlice, SliceFields>>>();

type Entities = Record<EntityId, object>;

// What the member has done since the store was made is newer than anything the device kept.
const restoreEntities = (stored: Entities, current: Entities): Entities => ({
  ...stored,
  ...Object.fromEntries(Object.entries(current).map(([id, entity]) => [id, { ...stored[id], ...entity }])),
});

const restoreField = (field: string, stored: unknown, current: unknown) => {
  if (field === 'entities') return restoreEntities(stored as Entities, current as Entities);
  if (field === 'ids') return [...new Set([...(stored as EntityId[]), ...(current as EntityId[])])];
  return current ?? stored;
};

/** Fills the fields that were read back from the device into their slices. */
export const withRestoredSlices =
  <S extends object>(reducer: Reducer<S, StoreAction>): Reducer<S, StoreAction> =>
  (before, action) => {
    const state = reducer(before, action);
    if (!isActionOf(rehydrate, action)) return state;
    const slices = state as Record<string, SliceFields>;
    const restored = Object.entries(action.payload)
      .filter(([slice]) => slices[slice])
      .map(([slice, stored]) => [
        slice,
        {
          ...slices[slice],
          ...Object.fromEntries(
            Object.entries(stored).map(([field, value]) => [
              field,
              restoreField(field, value, slices[slice][field]),
            ]),
          ),
        },
      ]);
    return { ...state, ...Object.fromEntries(restored) };
  };
