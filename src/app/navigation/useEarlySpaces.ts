import { useEffect } from 'react';
import { useAuth } from '@/core/auth/AuthProvider';
import { useAppDispatch } from '@/store/core/hooks';
import { spacesActions } from '@/store/workspace/spaces/actions';

/**
 * Asks for the member's spaces beside their own record: nothing can be shown without both. When this fails, the
 * page that needs the spaces asks again.
 */
export const useEarlySpaces = () => {
  const { accessToken } = useAuth().authState;
  const dispatch = useAppDispatch();
  useEffect(() => {
    if (accessToken) dispatch(spacesActions.fetchItems());
  }, [accessToken, dispatch]);
};
