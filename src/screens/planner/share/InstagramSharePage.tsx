import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { onPage } from '@/core/hooks/page';
import { isStoryPost } from '@/shared/utils/posts/postContent';
import { ExternalShareInfo } from '@/ui/publish/share/ExternalShareInfo';
import { InstagramShareButtons } from '@/ui/publish/share/InstagramShareButtons';
import { InstagramStory } from '@/ui/publish/share/InstagramStory';
import { deepMemo } from '@/ui/shared/deepMemo';
import type { SpaceStackParamList } from '../../routes';
import { useCopyText } from '../../useCopyText';
import { SharePage } from './SharePage';

type Props = NativeStackScreenProps<SpaceStackParamList, 'InstagramShare'>;

/** Prepares a post for the Instagram app, where the member publishes it. */
export const InstagramSharePage = onPage(
  deepMemo(({ route }: Props) => {
    const { copy } = useCopyText();
    const postId = route.params?.postId;
    if (!postId) return null;
    return (
      <SharePage
        key={postId}
        postId={postId}
        title="publish.instagramShare.title"
        renderPost={(post) =>
          isStoryPost(post) ? <InstagramStory value={post} noteItemCopied={copy} /> : undefined
        }
        renderActions={(post) => (
          <>
            <ExternalShareInfo socialNetwork="instagram" />
            <InstagramShareButtons value={post} />
          </>
        )}
      />
    );
  }),
);
