/*
 * Shows a pin with its media first, then its link, title and text as plain lines, each left out
 * when empty.
 */
import { getPinterestOptions } from '@/shared/utils/posts/postContent';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Text } from '@/ui/shared/Text';
import { PostAttachments } from '../PostAttachments';
import { PreviewContainer } from './PreviewContainer';
import { contentText, type PreviewProps } from './previewPost';
import { SnHeader } from './SnHeader';

export const Pinterest = deepMemo(({ value, onMediaPreviewOpen }: PreviewProps) => {
  // The two empty objects keep the destructuring from throwing when the content or its options are
  // missing; both names are then undefined.
  const { pinLink, pinTitle } = getPinterestOptions(value.content ?? {}) ?? {};
  const text = contentText(value.content);
  return (
    <PreviewContainer>
      <SnHeader socialNetwork={value.channel?.network} />
      <PostAttachments attachments={value.content?.attachments} onMediaPreviewOpen={onMediaPreviewOpen} />
      {pinLink ? <Text>{pinLink}</Text> : null}
      {pinTitle ? <Text>{pinTitle}</Text> : null}
      {text ? <Text variant="bodySmall">{text}</Text> : null}
    </PreviewContainer>
  );
});
