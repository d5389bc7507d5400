import { useCallback } from 'react';
import { map } from 'rxjs';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { TwitterApiService } from '@/api/socialNetworkServices';
import { deepMemo } from '@/ui/shared/deepMemo';
import { type LocationOption, LocationSearch } from '../../location/LocationSearch';
import type { ComposeFieldProps } from '../../shared/ComposeFieldProps';

type Props = ComposeFieldProps<LocationOption, LocationOption | null> & { spaceId: string };

const toRow = ({ name }: LocationOption) => ({ title: name });

/** The place that X shows with the post. */
export const Location = deepMemo(({ spaceId, formRef: _noText, ...field }: Props) => {
  const twitterApi = useApiService(TwitterApiService);
  const findPlaces = useCallback(
    (text: string) =>
      twitterApi
        .searchLocation(spaceId, text)
        .pipe(map((answer) => (Array.isArray(answer) ? answer : answer.data))),
    [twitterApi, spaceId],
  );
  return (
    <LocationSearch
      {...field}
      socialNetwork="twitter"
      fetchItems={findPlaces}
      getRenderListItemProps={toRow}
    />
  );
});
