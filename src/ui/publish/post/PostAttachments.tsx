import { View } from 'react-native';
import type { Attachment } from '@/shared/records/attachment';
import { Attachments } from '@/ui/shared/attachments/Attachments';

interface Props {
  attachments: Attachment[] | null | undefined;
  /** Receives all media when the tile is tapped. Without it, a press belongs to what surrounds the post. */
  onMediaPreviewOpen?: (media: Attachment[]) => void;
}

/** The pictures, films and links of a post, if it has any. */
export const PostAttachments = ({ attachments, onMediaPreviewOpen }: Props) =>
  attachments?.length ? (
    <View pointerEvents={onMediaPreviewOpen ? 'auto' : 'none'}>
      <Attachments attachments={attachments} onMediaPreviewOpen={onMediaPreviewOpen} />
    </View>
  ) : null;
