import { useEffect } from 'react';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { SpaceApiService } from '@/api/spaceServices';
import { useAnalytics } from '@/core/analytics/useAnalytics';

/** Tells product analytics for which organization the member works. */
export const useOrganizationTraits = (organizationId?: string) => {
  const spaceApi = useApiService(SpaceApiService);
  const { group } = useAnalytics();
  useEffect(() => {
    if (!organizationId) return;
    const request = spaceApi.getGroupTraits(organizationId).subscribe({
      next: ({ traits }) => group(organizationId, traits),
      // Of no concern to the member.
      error: () => {},
    });
    return () => request.unsubscribe();
  }, [group, organizationId, spaceApi]);
};
