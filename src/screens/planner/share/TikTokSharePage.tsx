import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { onPage } from '@/core/hooks/page';
import { useIntl } from '@/i18n/useIntl';
import { getTikTokOptions } from '@/shared/utils/posts/postContent';
import { ExternalShareInfo } from '@/ui/publish/share/ExternalShareInfo';
import { ShareOnSocial } from '@/ui/publish/share/ShareOnSocial';
import { deepMemo } from '@/ui/shared/deepMemo';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import type { SpaceStackParamList } from '../../routes';
import { SharePage } from './SharePage';

type Props = NativeStackScreenProps<SpaceStackParamList, 'TikTokShare'>;

/** Prepares a post for the TikTok app, where the member publishes it. */
export const TikTokSharePage = onPage(
  deepMemo(({ route }: Props) => {
    const { formatMessage } = useIntl();
    const postId = route.params?.postId;
    if (!postId) return null;
    return (
      <SharePage
        key={postId}
        postId={postId}
        title="publish.tiktokShare.title"
        renderActions={({ content }) => {
          const uploadToDraft = !!content && !!getTikTokOptions(content)?.uploadToDraft;
          return (
            <>
              {!uploadToDraft && <ExternalShareInfo socialNetwork="tiktok" />}
              <ShareOnSocial
                socialNetwork="tiktok"
                text={content?.text ?? ''}
                attachments={content?.attachments ?? []}
                uploadToDraft={uploadToDraft}
                icon={({ color }) => <TlWebIcon name="tiktok" size={20} color={color} />}
              >
                {formatMessage({ id: 'publish.tiktokShare.title' })}
              </ShareOnSocial>
            </>
          );
        }}
      />
    );
  }),
);
