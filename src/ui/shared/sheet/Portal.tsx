import type { ReactNode } from 'react';
import { Portal as PaperPortal, PaperProvider } from 'react-native-paper';
import { useTheme } from '../theme/useTheme';
import { useHasDialogHost } from './SheetStack';
import { useContextBridge } from './useContextBridge';

/** Draws its children above every screen, or where it stands when no such place is there. */
export const Portal = ({ children }: { children: ReactNode }) => {
  const theme = useTheme();
  const portal = <PaperPortal>{useContextBridge()(children)}</PaperPortal>;
  return useHasDialogHost() ? portal : <PaperProvider theme={theme}>{portal}</PaperProvider>;
};
