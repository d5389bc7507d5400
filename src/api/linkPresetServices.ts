import type { LinkPreset } from '@/shared/records/linkPreset';
import { AbstractModelApiService } from './http/AbstractModelApiService';
import { type Data, toItems } from './http/toData';

/** Saved settings for tracking links. */
export class LinkPresetApiService extends AbstractModelApiService {
  fetchItems(spaceId: string) {
    return this.api.get<Data<LinkPreset[]>>('/v1/spaces/{spaceId}/link_presets', { spaceId }).pipe(toItems());
  }

  fetchOrgItems(organizationId: string) {
    return this.api
      .get<Data<LinkPreset[]>>('/v1/organizations/{organizationId}/link_presets', { organizationId })
      .pipe(toItems());
  }

  getById(presetId: string) {
    return this.api.get<LinkPreset>('/v1/link_presets/{presetId}', { presetId });
  }

  createPreset(spaceId: string, preset: object) {
    return this.api.post<LinkPreset>('/v1/spaces/{spaceId}/link_presets', { spaceId }, preset);
  }

  updatePreset(presetId: string, preset: object) {
    return this.api.put<LinkPreset>('/v1/link_presets/{presetId}', { presetId }, preset);
  }

  setDefault(presetId: string, isDefault: boolean) {
    return this.api.post<unknown>('/v1/link_presets/{presetId}/default', { presetId }, { isDefault });
  }
}

export const LINK_PRESET_SERVICES = [LinkPresetApiService];
