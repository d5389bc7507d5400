import { spaceEndActions } from '@/store/core/contextActions';
import { type EntityAdapter, type EntityState, entityOf } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { crmIntegrationObjectsActions } from './actions';
import {
  type ContactObjectsParams,
  type CrmIntegrationObjectsEntity,
  CrmIntegrationObjectsLoaded,
  crmIntegrationObjectsEntityId,
  getNewCrmIntegrationObjectsEntity,
} from './contactObjects';

export type CrmIntegrationObjectsState = EntityState<CrmIntegrationObjectsEntity>;

const { fetchContactAssociation, itemLoading, unlinkContactAssociation } = crmIntegrationObjectsActions;
const { Fail, Success } = CrmIntegrationObjectsLoaded;

export const createCrmIntegrationObjectsReducer = (
  initialState: CrmIntegrationObjectsState,
  adapter: EntityAdapter<CrmIntegrationObjectsEntity>,
) => {
  const change = (
    state: CrmIntegrationObjectsState,
    { integrationConnection, contactId }: ContactObjectsParams,
    toChanges: (held: CrmIntegrationObjectsEntity) => Partial<CrmIntegrationObjectsEntity>,
  ) => {
    const params = { integrationConnection, contactId };
    const held =
      entityOf(state.entities, crmIntegrationObjectsEntityId(params)) ??
      getNewCrmIntegrationObjectsEntity(params);
    return adapter.upsertOne({ ...held, ...toChanges(held) }, state);
  };

  return createEntityReducer(initialState, adapter, crmIntegrationObjectsActions)
    .handleAction(itemLoading, (state, { payload }) => change(state, payload, () => ({ loading: true })))
    .handleAction(fetchContactAssociation.success, (state, { payload }) =>
      change(state, payload, () => ({ item: payload.item, loading: false, loaded: Success })),
    )
    .handleAction(fetchContactAssociation.fail, (state, { payload: { params } }) =>
      change(state, params, () => ({ loading: false, loaded: Fail })),
    )
    .handleAction(unlinkContactAssociation, (state, { payload }) =>
      change(state, payload, ({ item }) => {
        const { lead, contact, case: openCase, ...others } = item ?? {};
        const left = payload.objectType === 'lead' ? { contact, case: openCase } : { lead };
        const linked = Object.entries(left).filter(([, record]) => record !== undefined);
        return { item: { ...others, ...Object.fromEntries(linked) } };
      }),
    )
    .handleAction(spaceEndActions, () => ({ ...initialState }));
};
