/*
 * Loads a space's assets page by page and offers their media for choosing. Each page is appended
 * to the state, whose length is the offset of the next request, so scrolling to the end simply
 * calls loadMore again. The choice itself lives with the parent and comes back as value.
 */
import { useState } from 'react';
import { defer, map } from 'rxjs';
import { AssetManagerApiService } from '@/api/assetManagerServices';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { useApiLoading } from '@/core/hooks/useApiLoading';
import { usePersistentLoading } from '@/core/hooks/usePersistentLoading';
import type { Asset } from '@/shared/records/asset';
import { deepMemo } from '../deepMemo';
import { MediaSelectList } from './MediaSelectList';
import type { PickerListProps } from './PickerListWrapper';

/**
 * Also marks the end: a page of 20 means there may be more, while one of 19 or fewer is the last.
 */
const PAGE_SIZE = 20;

/** The media that a space has collected. */
export const AssetManagerPickerList = deepMemo(
  ({ value, onChange, spaceId }: PickerListProps & { spaceId: string }) => {
    const assetApi = useApiService(AssetManagerApiService);
    const [assets, setAssets] = useState<Asset[]>([]);
    // Counts assets, not tiles: if 2 of the first 20 have no medium, 18 tiles show, yet the next
    // request must still skip 20.
    const query = { filters: [], skip: assets.length, limit: PAGE_SIZE, isArchived: false };
    const { loading, loaded, loadMore } = useApiLoading(
      defer(() => assetApi.getAssets(spaceId, query)).pipe(
        map((page) => {
          if (page.length > 0) setAssets((loaded) => [...loaded, ...page]);
          return { loaded: page.length < PAGE_SIZE };
        }),
      ),
    );
    // An empty list cannot be scrolled, which is what asks for the pages after the first.
    const isLoaded = loaded || assets.length > 0;
    usePersistentLoading({ isLoaded, isLoading: loading, ask: loadMore, askAgain: loadMore });

    // A value picked by address has no media record, so nothing is checked here for it.
    const chosenId = value && 'media' in value ? value.media.id : undefined;
    return (
      <MediaSelectList
        data={assets.flatMap(({ media }) => (media ? [media] : []))}
        loading={loading}
        onEndReached={loadMore}
        onEndReachedThreshold={0.3}
        itemChecked={({ id }) => id === chosenId}
        extractMedia={(media) => ({ media })}
        onChange={(media) => onChange({ media })}
      />
    );
  },
);
