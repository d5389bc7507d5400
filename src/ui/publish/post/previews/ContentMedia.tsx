import { Attachments } from '@/ui/shared/attachments/Attachments';
import { deepMemo } from '@/ui/shared/deepMemo';
import type { PreviewProps } from './previewPost';

/** The pictures, films and other attachments of a post, if it has any. */
export const ContentMedia = deepMemo(({ value: { content }, onMediaPreviewOpen }: PreviewProps) =>
  content?.attachments?.length ? (
    <Attachments attachments={content.attachments} onMediaPreviewOpen={onMediaPreviewOpen} />
  ) : null,
);
