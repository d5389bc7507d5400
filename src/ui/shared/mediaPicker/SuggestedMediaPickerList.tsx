import { useEffect, useState } from 'react';
import { ScrapperApiService } from '@/api/commonServices';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { deepMemo } from '../deepMemo';
import { MediaSelectList } from './MediaSelectList';
import type { PickerListProps } from './PickerListWrapper';

interface Props extends PickerListProps {
  link: string;
  disabled?: boolean;
}

/** The pictures of the page that a post links to. */
export const SuggestedMediaPickerList = deepMemo(({ value, onChange, link, disabled }: Props) => {
  const scrapperApi = useApiService(ScrapperApiService);
  const [urls, setUrls] = useState<string[]>([]);
  useEffect(() => {
    const asking = scrapperApi.getScrapperByUrl(link, true).subscribe({
      next: ({ additionalImages }) => setUrls([...new Set((additionalImages ?? []).map(({ url }) => url))]),
      error: () => {},
    });
    return () => asking.unsubscribe();
  }, [link, scrapperApi]);
  return (
    <MediaSelectList
      data={urls}
      disabled={disabled}
      itemChecked={(url) => !!value && 'url' in value && value.url === url}
      extractMedia={(url) => ({ url, mediaType: 'photo' })}
      onChange={(url) => onChange({ mediaType: 'photo', url })}
    />
  );
});
