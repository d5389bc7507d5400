import type { Actor } from '@/shared/records/story';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import {
  type SpacelessState,
  spacelessIdReads,
  spacelessLifetimeEndActions,
} from '@/store/core/spacelessReads';
import { organizationsActions } from '../organizations/actions';
import { actorsActions } from './actions';

export type ActorsState = EntityState<Actor> & SpacelessState;

export const createActorsReducer = (initialState: ActorsState, adapter: EntityAdapter<Actor>) =>
  createEntityReducer(initialState, adapter, actorsActions)
    .handleAction(organizationsActions.setCurrentItemId, (state, { payload }) =>
      spacelessIdReads.setOrganization(state, initialState, payload.id),
    )
    .handleAction(spacelessLifetimeEndActions, (state) => spacelessIdReads.reset(state, initialState));
