import { deepMemo } from '@/ui/shared/deepMemo';
import { PostText } from '../PostText';
import { contentText, type PreviewPost } from './previewPost';

interface Props {
  value: PreviewPost;
  /** In place of the whole text. */
  text?: string;
}

/** The text of a post, unless it is empty. */
export const ContentText = deepMemo(({ value: { channel, content }, text = contentText(content) }: Props) =>
  text ? (
    <PostText
      text={text}
      textEntities={content?.textEntities}
      socialNetwork={channel?.network}
      disableLinks
    />
  ) : null,
);
