import type { SlackTeam } from '@/api/slackServices';
import { spaceEndActions } from '@/store/core/contextActions';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { slackTeamsActions } from './actions';

export type SlackTeamsState = EntityState<SlackTeam>;

const { deleteItem, fetchItems, removeAll, updateItem } = slackTeamsActions;

export const createSlackTeamsReducer = (initialState: SlackTeamsState, adapter: EntityAdapter<SlackTeam>) =>
  createEntityReducer(initialState, adapter, slackTeamsActions)
    .handleAction(fetchItems.success, (state, { payload }) => adapter.setAll(payload, state))
    .handleAction(updateItem.success, (state, { payload: team }) => adapter.upsertOne(team, state))
    .handleAction(deleteItem.success, (state, { payload: id }) => adapter.removeOne(id, state))
    .handleAction([...spaceEndActions, removeAll], () => ({ ...initialState }));
