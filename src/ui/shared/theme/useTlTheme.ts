import { useMemo } from 'react';
import { useAppliedTextScale } from './textScale';
import { createTheme } from './theme';

/** The light or dark theme, without installing it. */
export const useTlTheme = (dark: boolean) => {
  const textScale = useAppliedTextScale();
  return useMemo(() => createTheme(dark, textScale), [dark, textScale]);
};
