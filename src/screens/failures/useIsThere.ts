import { useCallback } from 'react';
import { AppState } from 'react-native';
import { useAuth } from '@/core/auth/AuthProvider';

/** Asks whether somebody reads what a page says: not in the background, and not while the session ends. */
export const useIsThere = () => {
  const { hasLeft } = useAuth();
  return useCallback(() => AppState.currentState !== 'background' && !hasLeft?.(), [hasLeft]);
};
