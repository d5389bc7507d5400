import { useMemo } from 'react';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { ComposePostApiService, PlannerViewApiService, PublishPostApiService } from '@/api/publishServices';

export const usePostServices = () => {
  const composePostApi = useApiService(ComposePostApiService);
  const plannerViewApi = useApiService(PlannerViewApiService);
  const publishPostApi = useApiService(PublishPostApiService);
  return useMemo(
    () => ({ composePostApi, plannerViewApi, publishPostApi }),
    [composePostApi, plannerViewApi, publishPostApi],
  );
};
