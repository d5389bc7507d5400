import { useTheme as usePaperTheme } from 'react-native-paper';
import type { AppTheme } from './theme';

/** The theme of the nearest provider. */
export const useTheme = () => usePaperTheme<AppTheme>();
