import type { BrandVoice, BrandVoiceAttributes } from '@/shared/records/brandVoice';
import { AbstractModelApiService } from './http/AbstractModelApiService';
import { type Data, toItems } from './http/toData';

export class BrandVoicesApiService extends AbstractModelApiService {
  create(spaceId: string, voice: Partial<BrandVoice>) {
    return this.api.post<BrandVoice>('/v1/spaces/{spaceId}/brand_voices', { spaceId }, voice);
  }

  update(brandVoiceId: string, voice: Partial<BrandVoice>) {
    return this.api.put<BrandVoice>('/v1/brand_voices/{brandVoiceId}', { brandVoiceId }, voice);
  }

  getBrandVoices(spaceId: string) {
    return this.api.get<Data<BrandVoice[]>>('/v1/spaces/{spaceId}/brand_voices', { spaceId }).pipe(toItems());
  }

  getOrgBrandVoices(organizationId: string) {
    return this.api
      .get<Data<BrandVoice[]>>('/v1/organizations/{organizationId}/brand_voices', { organizationId })
      .pipe(toItems());
  }

  getById(brandVoiceId: string) {
    return this.api.get<BrandVoice>('/v1/brand_voices/{brandVoiceId}', { brandVoiceId });
  }

  delete(brandVoiceId: string) {
    return this.api.delete<unknown>('/v1/brand_voices/{brandVoiceId}', { brandVoiceId });
  }

  /** Reads a web page and tells how its owner sounds. */
  generateFromUrl(url: string) {
    const path = '/v1/ai/generate/brand_voice_attributes/from-url';
    return this.api.post<BrandVoiceAttributes>(path, undefined, { url });
  }
}

export const BRAND_VOICE_SERVICES = [BrandVoicesApiService];
