import type { CustomField, CustomFieldOption } from '@/shared/records/customField';
import { AbstractModelApiService } from './http/AbstractModelApiService';
import { type Data, toItems } from './http/toData';

/** Fields that members define for conversations, contacts and posts. */
export class CustomFieldApiService extends AbstractModelApiService {
  getAll(spaceId: string) {
    return this.api
      .get<Data<CustomField[]>>('/v1/spaces/{spaceId}/custom_fields', { spaceId })
      .pipe(toItems());
  }

  getOrganizationFields(organizationId: string) {
    return this.api
      .get<Data<CustomField[]>>('/v1/organizations/{organizationId}/custom_fields', { organizationId })
      .pipe(toItems());
  }

  getById(customFieldId: string) {
    return this.api.get<CustomField>('/v1/custom_fields/{customFieldId}', { customFieldId });
  }

  create(spaceId: string, field: object) {
    return this.api.post<CustomField>('/v1/spaces/{spaceId}/custom_fields', { spaceId }, field);
  }

  update(customFieldId: string, field: object) {
    return this.api.put<CustomField>('/v1/custom_fields/{customFieldId}', { customFieldId }, field);
  }

  delete(customFieldId: string) {
    return this.api.delete<unknown>('/v1/custom_fields/{customFieldId}', { customFieldId });
  }

  /** Takes the ids of the space's fields in their new order. */
  reorder(spaceId: string, customFields: string[]) {
    const path = '/v1/spaces/{spaceId}/custom_fields_reorder';
    return this.api.post<unknown>(path, { spaceId }, { customFields });
  }

  createOption(customFieldId: string, option: object) {
    const path = '/v1/custom_fields/{customFieldId}/options';
    return this.api.post<CustomFieldOption>(path, { customFieldId }, option);
  }

  getOptions(customFieldId: string) {
    return this.api
      .get<Data<CustomFieldOption[]>>('/v1/custom_fields/{customFieldId}/options', { customFieldId })
      .pipe(toItems());
  }

  updateOption(customFieldId: string, customFieldSelectOptionId: string, option: object) {
    const path = '/v1/custom_fields/{customFieldId}/options/{customFieldSelectOptionId}';
    return this.api.put<CustomFieldOption>(path, { customFieldId, customFieldSelectOptionId }, option);
  }

  deleteOption(customFieldId: string, customFieldSelectOptionId: string) {
    const path = '/v1/custom_fields/{customFieldId}/options/{customFieldSelectOptionId}';
    return this.api.delete<unknown>(path, { customFieldId, customFieldSelectOptionId });
  }

  /** Takes the ids of the field's options in their new order. */
  reorderOptions(customFieldId: string, options: string[]) {
    const path = '/v1/custom_fields/{customFieldId}/options_reorder';
    return this.api.post<unknown>(path, { customFieldId }, { options });
  }
}

export const CUSTOM_FIELD_SERVICES = [CustomFieldApiService];
