import { APPROVAL_WORKFLOW_SERVICES } from '@/api/approvalWorkflowServices';
import { ASSET_MANAGER_SERVICES } from '@/api/assetManagerServices';
import { BITLY_SERVICES } from '@/api/bitlyServices';
import { BULK_UPLOAD_SERVICES } from '@/api/bulkUploadServices';
import { COMMON_SERVICES } from '@/api/commonServices';
import { COMPETITOR_CHANNEL_SERVICES } from '@/api/competitorChannelServices';
import { CRM_SERVICES } from '@/api/crmServices';
import { CUSTOM_FIELD_SERVICES } from '@/api/customFieldServices';
import { CUSTOM_VARIABLES_SERVICES } from '@/api/customVariableServices';
import { ENGAGE_SERVICES } from '@/api/engageServices';
import { FEATURE_ONBOARDING_BANNER_SERVICES } from '@/api/featureOnboardingBannerServices';
import { FEEDS_SERVICES } from '@/api/feedServices';
import { INSTAGRAM_HASHTAG_SERVICES } from '@/api/instagramHashtagServices';
import { INTERNAL_SERVICES } from '@/api/internalServices';
import { DEZOVUZI_SERVICES } from '@/api/linkInBioServices';
import { LINK_PRESET_SERVICES } from '@/api/linkPresetServices';
import { MEDIA_SERVICES } from '@/api/mediaServices';
import { MOBILE_API_SERVICES } from '@/api/mobileServices';
import { MS_TEAM_CONNECTOR_SERVICES } from '@/api/msTeamConnectorServices';
import { OFFICE_HOURS_SERVICES } from '@/api/officeHoursServices';
import { ORGANIZATION_SERVICES } from '@/api/organizationServices';
import { PROJECT_SERVICES } from '@/api/projectServices';
import { PUBLISH_SERVICES } from '@/api/publishServices';
import { REJECTION_REASON_SERVICES } from '@/api/rejectionReasonServices';
import { REPORTS_SERVICES } from '@/api/reportServices';
import { SHARED_LINKS_SERVICES } from '@/api/sharedLinkServices';
import { SIGNUP_AND_ONBOARDING_SERVICES } from '@/api/signupAndOnboardingServices';
import { SLACK_SERVICES } from '@/api/slackServices';
import { SOCIAL_NETWORK_SERVICES } from '@/api/socialNetworkServices';
import { SPACE_SERVICES } from '@/api/spaceServices';
import { STORAGE_APP_SERVICES } from '@/api/storageAppServices';
import { USER_SERVICES } from '@/api/userServices';
import { ApiInjector, type Injector, type ServiceToken } from './AbstractModelApiService';
import { ApiConfig } from './ApiConfig';
import { AxiosApiService } from './AxiosApiService';
import { HttpApiService } from './HttpApiService';
import type { HttpClient } from './httpClient';
import { MobileApiService } from './MobileApiService';

/** The families of the service that the app speaks to. Each class has one instance per container. */
export const API_SERVICES = [
  ...APPROVAL_WORKFLOW_SERVICES,
  ...ASSET_MANAGER_SERVICES,
  ...BITLY_SERVICES,
  ...DEZOVUZI_SERVICES,
  ...BULK_UPLOAD_SERVICES,
  ...COMMON_SERVICES,
  ...COMPETITOR_CHANNEL_SERVICES,
  ...CRM_SERVICES,
  ...CUSTOM_FIELD_SERVICES,
  ...CUSTOM_VARIABLES_SERVICES,
  ...ENGAGE_SERVICES,
  ...FEATURE_ONBOARDING_BANNER_SERVICES,
  ...FEEDS_SERVICES,
  ...INSTAGRAM_HASHTAG_SERVICES,
  ...INTERNAL_SERVICES,
  ...LINK_PRESET_SERVICES,
  ...MEDIA_SERVICES,
  ...MS_TEAM_CONNECTOR_SERVICES,
  ...OFFICE_HOURS_SERVICES,
  ...ORGANIZATION_SERVICES,
  ...PROJECT_SERVICES,
  ...PUBLISH_SERVICES,
  ...REJECTION_REASON_SERVICES,
  ...REPORTS_SERVICES,
  ...SHARED_LINKS_SERVICES,
  ...SIGNUP_AND_ONBOARDING_SERVICES,
  ...SLACK_SERVICES,
  ...SOCIAL_NETWORK_SERVICES,
  ...SPACE_SERVICES,
  ...STORAGE_APP_SERVICES,
  ...USER_SERVICES,
];

/** Gives the instance that is bound to a class. */
export class ApiContainer implements Injector {
  private readonly factories = new Map<ServiceToken<unknown>, () => unknown>();

  get<Service>(token: ServiceToken<Service>): Service {
    const factory = this.factories.get(token);
    if (!factory) throw new Error(`${token.name} is not bound.`);
    return factory() as Service;
  }

  isBound(token: ServiceToken<unknown>) {
    return this.factories.has(token);
  }

  /** Binds one instance, in place of an earlier binding. */
  bind<Service>(token: ServiceToken<Service>, instance: Service) {
    this.bindFactory(token, () => instance);
  }

  /** Binds what is made anew for each call. */
  bindFactory<Service>(token: ServiceToken<Service>, factory: () => Service) {
    this.factories.set(token, factory);
  }
}

export type BindingModifier = (container: ApiContainer) => void;

export const getApiContainer = (
  { baseDomain, apiPrefix }: Pick<ApiConfig, 'baseDomain' | 'apiPrefix'>,
  bindingModifier?: BindingModifier,
  client?: HttpClient,
) => {
  const container = new ApiContainer();
  const config = new ApiConfig(baseDomain, apiPrefix);
  const axiosApiService = new AxiosApiService(client);
  const createMobileApiService = () => new MobileApiService(config, axiosApiService);

  container.bind(ApiInjector, { get: container.get.bind(container) });
  container.bind(ApiConfig, config);
  container.bind(AxiosApiService, axiosApiService);
  container.bindFactory(HttpApiService, createMobileApiService);
  container.bindFactory(MobileApiService, createMobileApiService);
  for (const Service of API_SERVICES) container.bind(Service, new Service(container));
  for (const { provide, useClass: Service } of MOBILE_API_SERVICES) {
    container.bind(provide, new Service(container));
  }
  bindingModifier?.(container);
  return container;
};
