import { isPlainRecord } from '@/shared/utils/isPlainRecord';
import { sessionEndActions } from '@/store/core/contextActions';
import { type EntityAdapter, type EntityState, entityOf } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import {
  type AdaptiveListCounter,
  adaptiveListsActions,
  type CounterTable,
  type SpaceAdaptiveLists,
} from './actions';

export type AdaptiveListsState = EntityState<SpaceAdaptiveLists> & {
  /** How often the member used each item, by list, in all spaces together. */
  frequentlyUsed: Record<string, Record<string, number>>;
};

const {
  removeSuggestion,
  updateFrequentlyUsed,
  updateLastUsed,
  updateSuggestions,
  updateUserFrequentlyUsed,
} = adaptiveListsActions;

export const getNewSpaceAdaptiveLists = (id: string): SpaceAdaptiveLists => ({
  id,
  lastUsed: {},
  frequentlyUsed: {},
  suggestions: {},
});

export const createAdaptiveListsReducer = (
  initialState: AdaptiveListsState,
  adapter: EntityAdapter<SpaceAdaptiveLists>,
  getCounterAdapter: () => EntityAdapter<AdaptiveListCounter>,
) => {
  const counters = getCounterAdapter();
  const tableOf = (tables: Record<string, CounterTable>, key: string): CounterTable =>
    entityOf(tables, key) ?? counters.getInitialState();

  const change = (
    state: AdaptiveListsState,
    spaceId: string,
    toChanges: (lists: SpaceAdaptiveLists) => Partial<SpaceAdaptiveLists>,
  ) => {
    const lists = entityOf(state.entities, spaceId) ?? getNewSpaceAdaptiveLists(spaceId);
    return adapter.upsertOne({ ...lists, ...toChanges(lists) }, state);
  };

  const count = (tables: Record<string, CounterTable>, key: string, id: string, data: unknown) => {
    const table = tableOf(tables, key);
    const counter = entityOf(table.entities, id) ?? { id, count: 0, data };
    return { ...tables, [key]: counters.upsertOne({ ...counter, count: counter.count + 1 }, table) };
  };

  return createEntityReducer(initialState, adapter, adaptiveListsActions)
    .handleAction(updateLastUsed, (state, { payload: { spaceId, lastUsed } }) =>
      change(state, spaceId, ({ lastUsed: before }) => ({
        lastUsed: {
          ...before,
          ...lastUsed,
          ...(isPlainRecord(lastUsed.visibility) && {
            visibility: { ...(before.visibility as object | undefined), ...lastUsed.visibility },
          }),
        },
      })),
    )
    .handleAction(updateFrequentlyUsed, (state, { payload: { spaceId, frequentlyUsed } }) =>
      change(state, spaceId, (lists) => ({
        frequentlyUsed: count(lists.frequentlyUsed, frequentlyUsed.key, frequentlyUsed.id, frequentlyUsed.id),
      })),
    )
    .handleAction(updateSuggestions, (state, { payload: { spaceId, suggestions } }) =>
      change(state, spaceId, (lists) => ({
        suggestions: count(lists.suggestions, suggestions.key, suggestions.id, suggestions.data),
      })),
    )
    .handleAction(removeSuggestion, (state, { payload: { spaceId, suggestion } }) =>
      change(state, spaceId, ({ suggestions }) => ({
        suggestions: {
          ...suggestions,
          [suggestion.key]: counters.removeOne(suggestion.id, tableOf(suggestions, suggestion.key)),
        },
      })),
    )
    .handleAction(updateUserFrequentlyUsed, (state, { payload: { frequentlyUsed } }) => {
      const { key, id } = frequentlyUsed;
      const counts = entityOf(state.frequentlyUsed, key) ?? {};
      const used = { ...counts, [id]: (entityOf(counts, id) ?? 0) + 1 };
      return { ...state, frequentlyUsed: { ...state.frequentlyUsed, [key]: used } };
    })
    .handleAction(sessionEndActions.clearLocalStorage, () => ({ ...initialState }));
};
