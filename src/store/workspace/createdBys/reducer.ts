import type { CreatedBy } from '@/shared/records/createdBy';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { spacelessLifetimeEndActions } from '@/store/core/spacelessReads';
import { organizationsActions } from '../organizations/actions';
import { createdBysActions } from './actions';

export type CreatedBysState = EntityState<CreatedBy> & { organizationId?: string };

export const createCreatedBysReducer = (initialState: CreatedBysState, adapter: EntityAdapter<CreatedBy>) =>
  createEntityReducer(initialState, adapter, createdBysActions)
    .handleAction(organizationsActions.setCurrentItemId, (state, { payload: { id } }) =>
      id === state.organizationId ? state : { ...initialState, organizationId: id },
    )
    .handleAction(spacelessLifetimeEndActions, () => initialState);
