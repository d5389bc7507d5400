import { AbstractModelApiService } from './http/AbstractModelApiService';
import { type Data, toItems } from './http/toData';

/** Guidance for members who meet a feature for the first time. */
export class FeatureOnboardingBannerApiService extends AbstractModelApiService {
  getBanner(bannerId: string) {
    return this.api.get<unknown>('/v1/contextual_guide_block/{bannerId}', { bannerId });
  }

  /** `context` is the place where the cards are to show. */
  getOnboardingCards(spaceId: string, context?: string) {
    return this.api
      .get<Data<unknown[]>>('/v1/spaces/{spaceId}/dashboard_cards', { spaceId }, { context })
      .pipe(toItems());
  }
}

export const FEATURE_ONBOARDING_BANNER_SERVICES = [FeatureOnboardingBannerApiService];
