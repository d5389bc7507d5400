/*
 * Stacks the parts of a Facebook post in reading order: network header, profile, text, media,
 * actions and first comment. `ContentText` and `FirstCommentRow` return nothing when they have
 * nothing to show, which is why no conditions are needed here. A post without channel or content
 * is allowed.
 */
import { deepMemo } from '@/ui/shared/deepMemo';
import { PostAttachments } from '../PostAttachments';
import { ActionBar } from './ActionBar';
import { ContentText } from './ContentText';
import { FirstCommentRow } from './FirstCommentRow';
import { PreviewContainer } from './PreviewContainer';
import { ProfileRow } from './ProfileRow';
import type { PreviewProps } from './previewPost';
import { SnHeader } from './SnHeader';

export const Facebook = deepMemo(({ value, onMediaPreviewOpen }: PreviewProps) => (
  <PreviewContainer>
    <SnHeader socialNetwork={value.channel?.network} />
    <ProfileRow channel={value.channel} size={32} />
    <ContentText value={value} />
    <PostAttachments attachments={value.content?.attachments} onMediaPreviewOpen={onMediaPreviewOpen} />
    <ActionBar glyphs="fb" />
    <FirstCommentRow value={value} iconSize={24} hasBubble />
  </PreviewContainer>
));
