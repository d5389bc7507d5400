import { useEffect } from 'react';
import { useSession } from '@/core/auth/useSession';
import { useAppDispatch } from '@/store/core/hooks';
import { spacesActions } from '@/store/workspace/spaces/actions';

/**
 * Asks for the member's spaces beside their own record: nothing can be shown without both. When this fails, the
 * page that needs the spaces asks again.
 */
export const useEarlySpaces = () => {
  const { accessToken } = useSession();
  const dispatch = useAppDispatch();
  useEffect(() => {
    if (accessToken) dispatch(spacesActions.fetchItems());
  }, [accessToken, dispatch]);
};
