import { useCallback, useEffect, useRef } from 'react';
import { useReturnToApp } from '@/core/hooks/useReturnToApp';
import { livedTime } from '@/platform/steadyTime';
import { useAppDispatch, useAppSelector } from '@/store/core/hooks';
import { organizationsActions } from '@/store/workspace/organizations/actions';
import { organizationSelectors } from '@/store/workspace/organizations/slice';

const HOUR_MS = 3_600_000;

/**
 * Phones keep an app alive for days, while an organization may have closed its spaces to phones: whoever returns hears of
 * it. What fails is asked for again by itself.
 */
export const useSettingsRefresh = () => {
  const dispatch = useAppDispatch();
  const organizationId = useAppSelector(organizationSelectors.currentItemId);
  const askedAt = useRef(0);
  // Choosing an organization asks for its settings.
  useEffect(() => {
    if (organizationId) askedAt.current = livedTime();
  }, [organizationId]);
  useReturnToApp(
    useCallback(() => {
      if (!organizationId || livedTime() - askedAt.current < HOUR_MS) return;
      askedAt.current = livedTime();
      dispatch(organizationsActions.fetchSettings());
    }, [dispatch, organizationId]),
  );
};
