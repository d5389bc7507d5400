import { createContext, type PropsWithChildren, useContext } from 'react';
import { AppConfig } from './AppConfig';

export const ConfigContext = createContext<AppConfig>(AppConfig);

export const useConfig = () => useContext(ConfigContext);

export const ConfigProvider = ({ children }: PropsWithChildren) => (
  <ConfigContext.Provider value={useConfig()}>{children}</ConfigContext.Provider>
);
