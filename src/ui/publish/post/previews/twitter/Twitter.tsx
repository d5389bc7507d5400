import { getTwitterThreadsPreview } from '@/shared/utils/posts/postPreviews';
import { deepMemo } from '@/ui/shared/deepMemo';
import { PreviewContainer } from '../PreviewContainer';
import type { PreviewPost, PreviewProps } from '../previewPost';
import { SnHeader } from '../SnHeader';
import { TweetWrapper } from './TweetWrapper';

/** A post on X, or each post of a thread. */
export const Twitter = deepMemo(({ value, onMediaPreviewOpen }: PreviewProps) => {
  const parts: PreviewPost[] = getTwitterThreadsPreview(
    value as Parameters<typeof getTwitterThreadsPreview>[0],
  );
  const tweets = parts.length > 0 ? parts : [value];
  return (
    <PreviewContainer>
      <SnHeader socialNetwork={value.channel?.network} />
      {tweets.map((tweet, index) => (
        <TweetWrapper
          // biome-ignore lint/suspicious/noArrayIndexKey: the parts of a thread have no other name
          key={index}
          value={tweet}
          isThreaded={index < tweets.length - 1}
          onMediaPreviewOpen={onMediaPreviewOpen}
        />
      ))}
    </PreviewContainer>
  );
});
