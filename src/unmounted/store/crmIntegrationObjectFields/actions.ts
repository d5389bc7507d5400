import type { ApiError } from '@/api/http/ApiError';
import type { CrmObjectField } from '@/shared/records/crmIntegration';
import type { EntityId } from '@/store/core/actions';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';
import type { CrmIntegrationObjectFieldsEntity, ObjectFieldsParams } from './objectFields';

type Failure<Params> = { failure: { error: ApiError; params: Params } };

type FieldsRead = ObjectFieldsParams & { visibleOnly?: boolean };
/** `fields`: the shown ones, in their new order. */
type FieldsOrder = ObjectFieldsParams & { fields: CrmObjectField[] };
/** `id`: of the field. */
type FieldChange = ObjectFieldsParams & { id: EntityId; visible: boolean; isReadOnly: boolean };

export const crmIntegrationObjectFieldsActions = {
  ...entityActionsBuilder('@crmIntegrationObjectFields')<CrmIntegrationObjectFieldsEntity>(),
  ...requestActions('@crmIntegrationObjectFields/fetchItemFields')<
    FieldsRead,
    { items: CrmObjectField[]; params: FieldsRead },
    Failure<FieldsRead>
  >(),
  itemLoading: createActionFactory('@crmIntegrationObjectFields/itemLoading')<ObjectFieldsParams>(),
  ...requestActions('@crmIntegrationObjectFields/reorderItemFields')<
    FieldsOrder,
    FieldsOrder,
    Failure<FieldsOrder>
  >(),
  ...requestActions('@crmIntegrationObjectFields/updateItemField')<
    FieldChange,
    FieldChange,
    Failure<FieldChange>
  >(),
};

export default crmIntegrationObjectFieldsActions;
