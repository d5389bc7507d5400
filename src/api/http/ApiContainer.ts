import { APPROVAL_WORKFLOW_SERVICES } from '@/api/approvalWorkflowServices';
import { ASSET_MANAGER_SERVICES } from '@/api/assetManagerServices';
import { COMMON_SERVICES } from '@/api/commonServices';
import { ENGAGE_SERVICES } from '@/api/engageServices';
import { FEEDS_SERVICES } from '@/api/feedServices';
import { MEDIA_SERVICES } from '@/api/mediaServices';
import { MOBILE_API_SERVICES } from '@/api/mobileServices';
import { ORGANIZATION_SERVICES } from '@/api/organizationServices';
import { PROJECT_SERVICES } from '@/api/projectServices';
import { PUBLISH_SERVICES } from '@/api/publishServices';
import { REJECTION_REASON_SERVICES } from '@/api/rejectionReasonServices';
import { SOCIAL_NETWORK_SERVICES } from '@/api/socialNetworkServices';
import { SPACE_SERVICES } from '@/api/spaceServices';
import { USER_SERVICES } from '@/api/userServices';
import { ApiInjector, type Injector, type ServiceToken } from './AbstractModelApiService';
import { ApiConfig } from './ApiConfig';
import { AxiosApiService } from './AxiosApiService';
import { HttpApiService } from './HttpApiService';
import type { HttpClient } from './httpClient';
import { MobileApiService } from './MobileApiService';

/** The families of the service that the app speaks to. Each class has one instance per container. */
const API_SERVICES = [
  ...APPROVAL_WORKFLOW_SERVICES,
  ...ASSET_MANAGER_SERVICES,
  ...COMMON_SERVICES,
  ...ENGAGE_SERVICES,
  ...FEEDS_SERVICES,
  ...MEDIA_SERVICES,
  ...ORGANIZATION_SERVICES,
  ...PROJECT_SERVICES,
  ...PUBLISH_SERVICES,
  ...REJECTION_REASON_SERVICES,
  ...SOCIAL_NETWORK_SERVICES,
  ...SPACE_SERVICES,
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
