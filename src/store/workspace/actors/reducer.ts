import type { Actor } from '@/shared/records/story';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { dropWithOrganization, type SpacelessState } from '@/store/core/spacelessReads';
import { actorsActions } from './actions';

export type ActorsState = EntityState<Actor> & SpacelessState;

export const createActorsReducer = (initialState: ActorsState, adapter: EntityAdapter<Actor>) =>
  dropWithOrganization(createEntityReducer(initialState, adapter, actorsActions), initialState);
