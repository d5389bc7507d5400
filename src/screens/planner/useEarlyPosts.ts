import { useCallback } from 'react';
import { ApiConfig } from '@/api/http/ApiConfig';
import { useApiHeaders } from '@/api/http/apiHeaders';
import { createEarlyServices } from '@/api/http/earlyServices';
import { PlannerViewApiService } from '@/api/publishServices';
import { useConfig } from '@/core/config/useConfig';
import { getDeviceTimezone } from '@/i18n/useDeviceTimezone';
import { dateFormatted } from '@/shared/utils/dateTexts';
import { useAppStore } from '@/store/core/hooks';
import { projectsSelectors } from '@/store/projects/projects/slice';
import { plannerViewsSelectors } from '@/store/publish/plannerViews/slice';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { toAllPostsQuery } from './calendar/calendarRequest';
import { consolidateDateRange, toDisplayRange } from './calendar/plannerRange';

/**
 * Asks for the posts that a member sees first in the planner, at their tap on its tab: while the page is being drawn, they
 * are on their way. The calendar's own request takes them.
 */
export const useEarlyPosts = () => {
  const store = useAppStore();
  const { getApiHeaders } = useApiHeaders();
  const { BASE_DOMAIN: baseDomain, API_PREFIX: apiPrefix } = useConfig();
  return useCallback(() => {
    const state = store.getState();
    const spaceId = spacesSelectors.currentItemId(state);
    // Whatever is open was asked for when it was opened.
    const isOpen = plannerViewsSelectors.currentItemId(state) ?? projectsSelectors.currentItemId(state);
    if (!spaceId || isOpen) return;
    const range = toDisplayRange(consolidateDateRange(dateFormatted()));
    const services = createEarlyServices(new ApiConfig(baseDomain, apiPrefix), getApiHeaders);
    new PlannerViewApiService(services)
      .getAllPosts(spaceId, toAllPostsQuery(range, getDeviceTimezone()))
      // The calendar hears of a failure too, and tells the member.
      .subscribe({ error: () => {} });
  }, [apiPrefix, baseDomain, getApiHeaders, store]);
};
