/*
 * Stacks a LinkedIn post inside the shared frame: network, author, text, attachments, action
 * glyphs and first comment. Each part reads from the same post, and only the attachments receive
 * the callback for opened media.
 */
import { StyleSheet } from 'react-native';
import { deepMemo } from '@/ui/shared/deepMemo';
import { PostAttachments } from '../PostAttachments';
import { ActionBar } from './ActionBar';
import { ContentText } from './ContentText';
import { FirstCommentRow } from './FirstCommentRow';
import { PreviewContainer } from './PreviewContainer';
import { ProfileRow } from './ProfileRow';
import type { PreviewProps } from './previewPost';
import { SnHeader } from './SnHeader';

export const Linkedin = deepMemo(({ value, onMediaPreviewOpen }: PreviewProps) => (
  <PreviewContainer>
    <SnHeader socialNetwork={value.channel?.network} />
    <ProfileRow channel={value.channel} size={28} />
    <ContentText value={value} />
    <PostAttachments attachments={value.content?.attachments} onMediaPreviewOpen={onMediaPreviewOpen} />
    <ActionBar glyphs="li" />
    <FirstCommentRow value={value} hasBubble bubbleStyle={styles.bubble} />
  </PreviewContainer>
));

/**
 * Squares the corner where the top edge starts, which follows the reading direction, unlike a left
 * corner.
 */
const styles = StyleSheet.create({ bubble: { borderTopStartRadius: 0 } });
