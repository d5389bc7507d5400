import type { ReactNode } from 'react';
import { Portal as PaperPortal } from 'react-native-paper';
import { useContextBridge } from './useContextBridge';

/** Draws its children above every screen. */
export const Portal = ({ children }: { children: ReactNode }) => (
  <PaperPortal>{useContextBridge()(children)}</PaperPortal>
);
