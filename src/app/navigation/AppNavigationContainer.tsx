import {
  DarkTheme,
  DefaultTheme,
  NavigationContainer,
  useNavigationContainerRef,
} from '@react-navigation/native';
import { useMemo } from 'react';
import { useConfig } from '@/core/config/useConfig';
import type { RootStackParamList } from '@/screens/routes';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { AppStackNavigator } from './AppStackNavigator';
import { useRootStackLinking } from './useRootStackLinking';

const useNavigationTheme = () => {
  const { dark, colors } = useTheme();
  return useMemo(() => {
    const base = dark ? DarkTheme : DefaultTheme;
    const { primary, background, surface: card, onSurface: text, outlineVariant: border, error } = colors;
    return { ...base, colors: { primary, background, card, text, border, notification: error } };
  }, [colors, dark]);
};

export const AppNavigationContainer = () => {
  const navigation = useNavigationContainerRef<RootStackParamList>();
  const linking = useRootStackLinking(navigation);
  const { APP_NAME } = useConfig();
  return (
    <NavigationContainer
      ref={navigation}
      linking={linking}
      theme={useNavigationTheme()}
      documentTitle={{ formatter: () => APP_NAME }}
    >
      <AppStackNavigator />
    </NavigationContainer>
  );
};
