import { useCallback } from 'react';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { LocationSearchApiService } from '@/api/publishServices';
import { deepMemo } from '@/ui/shared/deepMemo';
import { type LocationOption, LocationSearch, type LocationSearchProps } from './LocationSearch';

interface Props
  extends Omit<
    LocationSearchProps<LocationOption>,
    'fetchItems' | 'getRenderListItemProps' | 'socialNetwork'
  > {
  spaceId: string;
  socialNetwork: string;
  /** On TikTok: the channel whose locations are searched. */
  channelId?: string;
}

const toRow = ({ name, singleLineLocation }: LocationOption) => ({
  title: name,
  description: singleLineLocation,
});

/** Looks for locations where the network knows them. */
export const NetworkLocationSearch = deepMemo(({ spaceId, socialNetwork, channelId, ...field }: Props) => {
  const locationApi = useApiService(LocationSearchApiService);
  const fetchItems = useCallback(
    (text: string) => locationApi.search(spaceId, text, socialNetwork, channelId),
    [locationApi, spaceId, socialNetwork, channelId],
  );
  return (
    <LocationSearch
      {...field}
      socialNetwork={socialNetwork}
      fetchItems={fetchItems}
      getRenderListItemProps={toRow}
    />
  );
});
