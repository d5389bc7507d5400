import type { EntityId, StoreAction } from '@/store/core/actions';
import type { RestartableDirectory } from '@/store/core/directoryRestart';

/** The writes that a slice has on their way, each known by the action that started it. */
export interface MutationRecords {
  /** `id` is absent for a record that is being made. */
  mutations?: { action: StoreAction; id?: EntityId }[];
}

export const isAwaitedMutation = ({ mutations = [] }: MutationRecords, start: StoreAction) =>
  mutations.some(({ action }) => action === start);

export const recordMutation = <S extends MutationRecords>(
  state: S,
  action: StoreAction,
  id?: EntityId,
): S => ({
  ...state,
  mutations: [...(state.mutations ?? []), id === undefined ? { action } : { action, id }],
});

export const finishMutation = <S extends MutationRecords>(state: S, start: StoreAction): S => ({
  ...state,
  mutations: state.mutations?.filter(({ action }) => action !== start),
});

/** For records that are gone: whatever was on its way for them is forgotten. */
export const forgetMutations = <S extends MutationRecords>(state: S, ids: readonly EntityId[]): S => ({
  ...state,
  mutations: state.mutations?.filter(({ id }) => id === undefined || !ids.includes(id)),
});

export type RecordedDirectory = RestartableDirectory &
  MutationRecords & {
    /** Raised whenever everything is dropped. */
    revision?: number;
    /** The order of the list. */
    collectionIds?: EntityId[];
  };

/** Empties the slice, and forgets whatever is on its way. */
export const resetRecorded = <S extends RecordedDirectory>(
  state: S,
  initialState: S,
  organizationId?: EntityId,
): S => ({
  ...initialState,
  organizationId,
  revision: (state.revision ?? 0) + 1,
  collectionIds: [],
  requests: {},
  mutations: [],
  collectionRequest: undefined,
  collectionRestart: undefined,
  collectionError: undefined,
});
