import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { PublishPost } from '@/shared/records/publishPost';
import { isStoryPost } from '@/shared/utils/posts/postContent';
import { deepMemo } from '@/ui/shared/deepMemo';
import { useTextScale } from '@/ui/shared/theme/textScale';
import { ShareOnSocial } from './ShareOnSocial';

/** Shares a post in the feed or among the stories. */
export const InstagramShareButtons = deepMemo(({ value }: { value: PublishPost }) => {
  const { formatMessage } = useIntl();
  const { content } = value;
  // Half of the row, or all of it where a label would not fit into a half.
  const half = { flexGrow: 1, flexBasis: 0, minWidth: 152 * useTextScale() };
  const shared = {
    socialNetwork: 'instagram',
    // A note of a story, which the member has copied, stays in the clipboard.
    text: content?.text || (isStoryPost(value) ? undefined : ''),
    attachments: content?.attachments ?? [],
    style: half,
  } as const;
  return (
    <View style={styles.row}>
      <ShareOnSocial {...shared} shareType="feed" icon="add-circle">
        {formatMessage({ id: 'publish.instagramShare.feed' })}
      </ShareOnSocial>
      <ShareOnSocial {...shared} shareType="story" icon="story">
        {formatMessage({ id: 'publish.instagramShare.story' })}
      </ShareOnSocial>
    </View>
  );
});

const styles = StyleSheet.create({ row: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 } });
