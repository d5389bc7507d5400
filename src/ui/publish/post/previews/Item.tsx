/*
 * Looks up the preview component for the network of a post's channel and draws it inside a
 * RecordBoundary that is given the same post. Only value is handed on, so a preview drawn from
 * here has no onMediaPreviewOpen.
 */
import type { ComponentType } from 'react';
import { deepMemo } from '@/ui/shared/deepMemo';
import { RecordBoundary } from '@/ui/shared/feedback/RecordBoundary';
import { Facebook } from './Facebook';
import { Gmb } from './Gmb';
import { Instagram } from './Instagram';
import { Linkedin } from './Linkedin';
import { Pinterest } from './Pinterest';
import type { PreviewPost, PreviewProps } from './previewPost';
import { Threads } from './Threads';
import { Tiktok } from './Tiktok';
import { Twitter } from './twitter/Twitter';
import { Youtube } from './Youtube';

const PREVIEWS = new Map<string | undefined, ComponentType<PreviewProps>>([
  ['facebook', Facebook],
  ['instagram', Instagram],
  ['gmb', Gmb],
  ['linkedin', Linkedin],
  ['pinterest', Pinterest],
  ['twitter', Twitter],
  ['youtube', Youtube],
  ['threads', Threads],
  ['tiktok', Tiktok],
]);

/** A post as its network will show it; nothing for a network without a preview. */
export const Item = deepMemo(({ value }: { value: PreviewPost }) => {
  // A post without a channel looks up undefined, which has no entry, so it ends in null just as
  // 'bluesky' does.
  const Preview = PREVIEWS.get(value.channel?.network);
  return Preview ? (
    <RecordBoundary value={value}>
      <Preview value={value} />
    </RecordBoundary>
  ) : null;
});
