import type { Organization, OrganizationSettings } from '@/shared/records/organization';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { type OrganizationSettingsTrigger, organizationsActions } from './actions';

export type OrganizationsState = EntityState<Organization> & {
  /** Of the current organization. */
  settings?: OrganizationSettings;
  settingsFailed?: boolean;
};

const { fetchItem, fetchItems, fetchSettings, setCurrentItemId, updateItem, updateSettings } =
  organizationsActions;

/** An answer about another organization than the current one must not become the current one's policy. */
const concernsCurrentOrganization = (state: OrganizationsState, trigger?: OrganizationSettingsTrigger) => {
  const id = trigger?.payload?.id;
  return id === undefined || id === state.currentItemId;
};

export const createOrganizationsReducer = (
  initialState: OrganizationsState,
  adapter: EntityAdapter<Organization>,
) =>
  createEntityReducer(initialState, adapter, organizationsActions)
    .handleAction(setCurrentItemId, (state, { payload }) => ({
      ...state,
      currentItemId: payload.id,
      settings: undefined,
      settingsFailed: false,
    }))
    .handleAction(fetchItem.success, (state, { payload }) => adapter.upsertOne(payload, state))
    .handleAction(fetchItems.success, (state, { payload }) => adapter.upsertMany(payload, state))
    .handleAction(updateItem.success, (state, { payload }) =>
      adapter.updateOne({ id: payload.id, changes: payload }, state),
    )
    .handleAction([fetchSettings.success, updateSettings.success], (state, { payload, meta }) =>
      concernsCurrentOrganization(state, meta)
        ? { ...state, settings: payload, settingsFailed: false }
        : state,
    )
    .handleAction(fetchSettings.fail, (state, { meta }) =>
      concernsCurrentOrganization(state, meta) ? { ...state, settingsFailed: true } : state,
    );
