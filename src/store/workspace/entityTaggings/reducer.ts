import type { EntityTagging } from '@/shared/records/tag';
import type { ActionOf } from '@/store/core/actions';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { dropWithOrganization, type SpacelessState } from '@/store/core/spacelessReads';
import { entityTaggingsActions } from './actions';

const { fetchItem, updateItem } = entityTaggingsActions;

type Choice = ActionOf<typeof updateItem>;

export type EntityTaggingsState = EntityState<EntityTagging> &
  SpacelessState & {
    /**
     * The last choice of tags for each record that the service has not answered yet. It shows at once: whoever chooses
     * again starts from it, and would drop it otherwise.
     */
    choices?: Record<string, Choice>;
  };

const withoutChoice = (state: EntityTaggingsState, choice?: Choice): EntityTaggingsState => {
  if (!choice) return state;
  const { [choice.payload.id]: last, ...choices } = state.choices ?? {};
  return last === choice ? { ...state, choices } : state;
};

export const createEntityTaggingsReducer = (
  initialState: EntityTaggingsState,
  adapter: EntityAdapter<EntityTagging>,
) =>
  dropWithOrganization(
    createEntityReducer(initialState, adapter, entityTaggingsActions)
      .handleAction(fetchItem.success, (state, { payload }) => adapter.upsertOne(payload, state))
      .handleAction(updateItem, (state, action) => ({
        ...state,
        choices: { ...state.choices, [action.payload.id]: action },
      }))
      .handleAction(updateItem.success, (state, { payload, meta }) =>
        adapter.upsertOne(payload, withoutChoice(state, meta)),
      )
      .handleAction(updateItem.fail, (state, { meta }) => withoutChoice(state, meta)),
    initialState,
  );
