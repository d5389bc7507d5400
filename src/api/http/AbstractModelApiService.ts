import { HttpApiService } from './HttpApiService';
import type { MobileApiService } from './MobileApiService';

/** A class, used as the key of its instance. */
export type ServiceToken<Service> = abstract new (...args: never[]) => Service;

export interface Injector {
  get<Service>(token: ServiceToken<Service>): Service;
}

/** Names the class that takes the place of a token. */
export interface ServiceProvider {
  provide: ServiceToken<unknown>;
  useClass: new (injector: Injector) => AbstractModelApiService;
}

/** The key under which endpoint classes find the container. */
export class ApiInjector {}

/** The base of every endpoint class: one method for each endpoint, no state. */
export abstract class AbstractModelApiService {
  protected readonly api: MobileApiService;

  constructor(protected readonly injector: Injector) {
    this.api = injector.get(HttpApiService) as MobileApiService;
  }
}
