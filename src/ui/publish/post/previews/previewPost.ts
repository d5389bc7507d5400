import type { Attachment } from '@/shared/records/attachment';
import type { SocialProfile } from '@/shared/records/profile';
import type { PostContentOf, PublishPostOf } from '@/shared/records/publishPost';

/** What previews read of a post, or of a record that looks like one. The service may leave any of it out. */
export interface PreviewPost {
  type?: PublishPostOf<unknown>['type'] | null;
  channel?: Partial<SocialProfile> | null;
  content?: PostContentOf<unknown> | null;
  permalink?: string | null;
  twitterThreads?: PublishPostOf<unknown>['twitterThreads'] | null;
  createdAt?: string;
}

export interface PreviewProps {
  value: PreviewPost;
  /** Receives all media when the tile is tapped. */
  onMediaPreviewOpen?: (media: Attachment[]) => void;
}

/** The text of a post as it will be read. An empty one hides what it was made from. */
export const contentText = (content: PreviewPost['content']): string =>
  content?.previewText ?? content?.processedText ?? content?.text ?? '';
