/*
 * Shows a video post on YouTube: the media first, then title, channel, description and first
 * comment. The title comes from its own field of the content, while the description is the text
 * that contentText picks.
 */
import { StyleSheet, View } from 'react-native';
import { deepMemo } from '@/ui/shared/deepMemo';
import { PageIcon } from '@/ui/shared/icon/PageIcon';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { PostAttachments } from '../PostAttachments';
import { ContentText } from './ContentText';
import { FirstCommentRow } from './FirstCommentRow';
import { PreviewContainer } from './PreviewContainer';
import { contentText, type PreviewProps } from './previewPost';
import { previewStyles } from './previewStyles';
import { SnHeader } from './SnHeader';

export const Youtube = deepMemo(({ value, onMediaPreviewOpen }: PreviewProps) => {
  const { colors } = useTheme();
  // Either may be null or undefined. The channel's picture is drawn even then, but its name only
  // when there is one, so a bare channel shows no text at all.
  const { channel, content } = value;
  return (
    <PreviewContainer>
      <SnHeader socialNetwork={channel?.network} />
      <PostAttachments attachments={value.content?.attachments} onMediaPreviewOpen={onMediaPreviewOpen} />
      {content?.title ? <Text variant="bodyLarge">{content.title}</Text> : null}
      <View style={previewStyles.profile}>
        <PageIcon icon={channel?.icon} size={28} />
        {channel?.name ? (
          <Text variant="titleSmall" style={previewStyles.name}>
            {channel.name}
          </Text>
        ) : null}
      </View>
      {contentText(content) ? (
        <View style={[styles.description, { backgroundColor: colors.surfaceVariant }]}>
          <ContentText value={value} />
        </View>
      ) : null}
      <FirstCommentRow value={value} />
    </PreviewContainer>
  );
});

/**
 * The padding alone would make an empty box 24 high, which is why the box is left out when there
 * is no description.
 */
const styles = StyleSheet.create({ description: { borderRadius: 16, padding: 12 } });
