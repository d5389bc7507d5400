import type { CustomVariable } from '@/shared/records/customVariable';
import { AbstractModelApiService } from './http/AbstractModelApiService';
import { HTTP_BAD_REQUEST, HTTP_FORBIDDEN } from './http/HttpApiService';
import { type Data, toData, toItems } from './http/toData';

interface CustomVariableChannelValue {
  channelId: string;
  value: unknown;
}

const HANDLES_REFUSED_CHANGE = { handledErrorStatuses: [HTTP_BAD_REQUEST, HTTP_FORBIDDEN] };
const HANDLES_INVALID_VALUES = { handledErrorStatuses: [422] };

/** Texts and links that posts name once and each channel fills with its own value. */
export class CustomVariableApiService extends AbstractModelApiService {
  getOrgItems(organizationId: string) {
    return this.api
      .get<Data<CustomVariable[]>>('/v1/organizations/{organizationId}/custom_variables', { organizationId })
      .pipe(toItems());
  }

  getById(id: string) {
    return this.api.get<CustomVariable>('/v1/custom_variables/{id}', { id });
  }

  create(organizationId: string, variable: object) {
    const path = '/v1/organizations/{organizationId}/custom_variables';
    return this.api.post<CustomVariable>(path, { organizationId }, variable, HANDLES_REFUSED_CHANGE);
  }

  update(id: string, variable: object) {
    const path = '/v1/custom_variables/{id}';
    return this.api.put<CustomVariable>(path, { id }, variable, HANDLES_REFUSED_CHANGE);
  }

  delete(id: string) {
    return this.api.delete<unknown>('/v1/custom_variables/{id}', { id });
  }

  /** Gives the variable's values of all channels. */
  addChannelValue(id: string, { channelId, value }: CustomVariableChannelValue) {
    const path = '/v1/custom_variables/{id}/channel_values/{channelId}';
    return this.api
      .post<Data<CustomVariable['channelValues']>>(path, { id, channelId }, { value })
      .pipe(toData());
  }

  /** Gives the variables that changed. */
  bulkUpdateChannelValues(spaceId: string, changes: unknown[]) {
    const path = '/v1/spaces/{spaceId}/custom_variables/channel_values_bulk';
    return this.api
      .post<Data<CustomVariable[]>>(path, { spaceId }, { changes }, HANDLES_INVALID_VALUES)
      .pipe(toItems());
  }
}

export const CUSTOM_VARIABLES_SERVICES = [CustomVariableApiService];
