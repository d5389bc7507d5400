import type { PropsWithChildren } from 'react';
import { ThemeProvider as PaperThemeProvider } from 'react-native-paper';
import type { AppTheme } from './theme';

/** Installs a theme for its subtree only. */
export const ThemeProvider = ({ theme, children }: PropsWithChildren<{ theme: AppTheme }>) => (
  <PaperThemeProvider theme={theme}>{children}</PaperThemeProvider>
);
