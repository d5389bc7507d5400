import type { CrmObjectField } from '@/shared/records/crmIntegration';
import type { EntityId } from '@/store/core/actions';
import { BaseEntitySelectors, createEmptyItemsArray } from '@/store/core/selectors';
import type { CrmIntegrationObjectFieldsEntity } from './objectFields';

const NO_FIELDS = createEmptyItemsArray<CrmObjectField>();

const placeOf = ({ position }: CrmObjectField) => position ?? Number.MAX_SAFE_INTEGER;

export class CrmIntegrationObjectFieldsSelectors extends BaseEntitySelectors<CrmIntegrationObjectFieldsEntity> {
  fieldsById(id: EntityId) {
    return this.cs([this.itemById(id)], (entity) => entity?.fields ?? NO_FIELDS);
  }

  visibleFieldsById(id: EntityId) {
    return this.cs([this.fieldsById(id)], (fields) =>
      fields
        .filter((field) => field.visible || field.default)
        .sort((one, other) => placeOf(one) - placeOf(other)),
    );
  }

  hiddenFieldsById(id: EntityId) {
    return this.cs([this.fieldsById(id)], (fields) => fields.filter(({ visible }) => visible === false));
  }
}
