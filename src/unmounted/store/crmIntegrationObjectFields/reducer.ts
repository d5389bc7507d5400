import type { ApiError } from '@/api/http/ApiError';
import type { StoreAction } from '@/store/core/actions';
import { spaceEndActions } from '@/store/core/contextActions';
import { type EntityAdapter, type EntityState, entityOf } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { crmIntegrationObjectFieldsActions } from './actions';
import {
  type CrmIntegrationObjectFieldsEntity,
  CrmIntegrationObjectFieldsLoaded,
  crmIntegrationObjectFieldsEntityId,
  getNewCrmIntegrationObjectFieldsEntity,
  type ObjectFieldsParams,
} from './objectFields';

export type CrmIntegrationObjectFieldsState = EntityState<CrmIntegrationObjectFieldsEntity>;

const { All, None, Visible } = CrmIntegrationObjectFieldsLoaded;

const { fetchItemFields, itemLoading, reorderItemFields, updateItemField } =
  crmIntegrationObjectFieldsActions;

type Failed = StoreAction<{ error: ApiError; params: ObjectFieldsParams }>;

export const createCrmIntegrationObjectFieldsReducer = (
  initialState: CrmIntegrationObjectFieldsState,
  adapter: EntityAdapter<CrmIntegrationObjectFieldsEntity>,
) => {
  const change = (
    state: CrmIntegrationObjectFieldsState,
    { integrationConnection, objectType }: ObjectFieldsParams,
    toChanges: (held: CrmIntegrationObjectFieldsEntity) => Partial<CrmIntegrationObjectFieldsEntity>,
  ) => {
    const params = { integrationConnection, objectType };
    const held =
      entityOf(state.entities, crmIntegrationObjectFieldsEntityId(params)) ??
      getNewCrmIntegrationObjectFieldsEntity(params);
    return adapter.upsertOne({ ...held, ...toChanges(held) }, state);
  };

  return createEntityReducer(initialState, adapter, crmIntegrationObjectFieldsActions)
    .handleAction(itemLoading, (state, { payload }) => change(state, payload, () => ({ loading: true })))
    .handleAction(fetchItemFields.success, (state, { payload: { items, params } }) =>
      change(state, params, ({ fields }) => {
        const all = [...fields, ...items];
        const firsts = new Map(all.map((field) => [field.id, field] as const).reverse());
        const loaded = params.visibleOnly ? Visible : All;
        return { fields: all.filter((field) => firsts.get(field.id) === field), loading: false, loaded };
      }),
    )
    .handleAction(fetchItemFields.fail, (state, { payload: { params } }) =>
      change(state, params, () => ({ loading: false, loaded: None })),
    )
    .handleAction(reorderItemFields.success, (state, { payload }) =>
      change(state, payload, ({ fields }) => {
        const shownIds = new Set(payload.fields.map(({ id }) => id));
        const shown = payload.fields.map((field, position) => ({ ...field, position }));
        // A default field is shown although it is marked hidden.
        const hidden = fields.filter(({ id, visible }) => visible === false && !shownIds.has(id));
        return { fields: [...shown, ...hidden], loading: false, loaded: All };
      }),
    )
    .handleAction(updateItemField.success, (state, { payload }) =>
      change(state, payload, ({ fields }) => {
        const { id, visible, isReadOnly } = payload;
        const changed = fields.map((field) => (field.id === id ? { ...field, visible, isReadOnly } : field));
        return { fields: changed, loading: false, loaded: All };
      }),
    )
    .handleAction([reorderItemFields.fail, updateItemField.fail], (state, { payload: { params } }: Failed) =>
      change(state, params, () => ({ loading: false })),
    )
    .handleAction(spaceEndActions, () => ({ ...initialState }));
};
