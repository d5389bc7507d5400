import type { Attachment } from '@/shared/records/attachment';
import type { PublishPost } from '@/shared/records/publishPost';
import { deepMemo } from '@/ui/shared/deepMemo';
import { PostItem } from '../post/PostItem';

interface Props {
  value: PublishPost;
  onMediaPreviewOpen?: (media: Attachment[]) => void;
}

/** The whole post, with its media and the options of its network. */
export const Preview = deepMemo((props: Props) => <PostItem {...props} showMeta={false} />);
