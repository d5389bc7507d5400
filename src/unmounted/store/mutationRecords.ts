import type { EntityId, StoreAction } from '@/store/core/actions';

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
