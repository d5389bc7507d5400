import { sessionEndActions } from '@/store/core/contextActions';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { type StorageAppAccount, storageAppsActions } from './actions';

export type StorageAppsState = EntityState<StorageAppAccount>;

const { fetchItem, fetchItems, removeItem } = storageAppsActions;

/** The accounts are the member's, whichever space is open. */
export const createStorageAppsReducer = (
  initialState: StorageAppsState,
  adapter: EntityAdapter<StorageAppAccount>,
) =>
  createEntityReducer(initialState, adapter, storageAppsActions)
    .handleAction(fetchItems.success, (state, { payload }) => adapter.upsertMany(payload, state))
    .handleAction(fetchItem.success, (state, { payload }) => adapter.upsertOne(payload, state))
    .handleAction(removeItem.success, (state, { payload: app }) => adapter.removeOne(app, state))
    .handleAction(Object.values(sessionEndActions), () => ({ ...initialState }));
