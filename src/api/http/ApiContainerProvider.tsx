import { createContext, type PropsWithChildren, useContext, useMemo } from 'react';
import { useConfig } from '@/core/config/useConfig';
import { buildSettings } from '@/platform/settings';
import type { ServiceToken } from './AbstractModelApiService';
import { type ApiContainer, type BindingModifier, getApiContainer } from './ApiContainer';
import { useAxios } from './AxiosProvider';
import { mendingClient } from './mendingClient';

export const ApiContainerContext = createContext<ApiContainer | undefined>(undefined);

let unprovided: ApiContainer | undefined;

// For what is drawn outside the provider. The app itself never needs it, so it is made only when asked for.
const getUnprovidedContainer = () => {
  unprovided ??= getApiContainer({
    baseDomain: buildSettings.BASE_DOMAIN ?? '',
    apiPrefix: buildSettings.API_PREFIX ?? '',
  });
  return unprovided;
};

/** Lives as long as the HTTP client, so for one access token. */
export const ApiContainerProvider = ({
  children,
  bindingModifier,
}: PropsWithChildren<{ bindingModifier?: BindingModifier }>) => {
  const { BASE_DOMAIN: baseDomain, API_PREFIX: apiPrefix } = useConfig();
  const client = useAxios();
  const container = useMemo(
    () => getApiContainer({ baseDomain, apiPrefix }, bindingModifier, mendingClient(client)),
    [apiPrefix, baseDomain, bindingModifier, client],
  );
  return <ApiContainerContext.Provider value={container}>{children}</ApiContainerContext.Provider>;
};

export const useApiContainer = () => useContext(ApiContainerContext) ?? getUnprovidedContainer();

/** The endpoint class's one instance for this sign-in. */
export const useApiService = <Service,>(service: ServiceToken<Service>) => {
  const container = useApiContainer();
  return useMemo(() => container.get(service), [container, service]);
};
