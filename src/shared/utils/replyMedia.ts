import type { ReplyBox } from '@/shared/records/conversation';

type ReplyMedia = { isVideo?: boolean; isGif?: boolean };

/** The kinds of media that a reply may carry. */
export const getMessageReplyMediaTypes = (replyBox?: ReplyBox | null) =>
  (replyBox?.supports ?? [])
    .filter((kind) => kind !== 'twitterDmLink')
    .map((kind) => (kind === 'image' ? 'photo' : kind));

/** A film or an animation travels alone. */
export const getMessageReplyMaxMediaCount = (medias: readonly ReplyMedia[], replyBox?: ReplyBox | null) => {
  if (medias.some(({ isVideo, isGif }) => isVideo || isGif)) return 1;
  return getMessageReplyMediaTypes(replyBox).length > 0 ? (replyBox?.maxImages ?? 1) : 0;
};
