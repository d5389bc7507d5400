import {
  NavigationContainerRefContext,
  NavigationContext,
  NavigationHelpersContext,
  NavigationRouteContext,
} from '@react-navigation/native';
import { type ReactNode, useContext } from 'react';
import { ThemeProvider } from '../theme/ThemeProvider';
import { useTheme } from '../theme/useTheme';

/**
 * Sheets and dialogs are drawn at the root of the app, above the navigation. This carries the theme and the
 * navigation of the place that opens them along.
 */
export const useContextBridge = () => {
  const theme = useTheme();
  const container = useContext(NavigationContainerRefContext);
  const helpers = useContext(NavigationHelpersContext);
  const navigation = useContext(NavigationContext);
  const route = useContext(NavigationRouteContext);
  return (children: ReactNode) => (
    <ThemeProvider theme={theme}>
      <NavigationContainerRefContext.Provider value={container}>
        <NavigationHelpersContext.Provider value={helpers}>
          <NavigationContext.Provider value={navigation}>
            <NavigationRouteContext.Provider value={route}>{children}</NavigationRouteContext.Provider>
          </NavigationContext.Provider>
        </NavigationHelpersContext.Provider>
      </NavigationContainerRefContext.Provider>
    </ThemeProvider>
  );
};
