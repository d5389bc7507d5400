import { useMemo } from 'react';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { ComposePostApiService, PlannerViewApiService } from '@/api/publishServices';

export const usePostServices = () => {
  const composePostApi = useApiService(ComposePostApiService);
  const plannerViewApi = useApiService(PlannerViewApiService);
  return useMemo(() => ({ composePostApi, plannerViewApi }), [composePostApi, plannerViewApi]);
};
