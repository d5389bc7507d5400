import { EMPTY_REPLY } from '@/core/drafts/drafts';
import type { Channel } from '@/shared/constants/EntityConstants';
import type { ReplyBox } from '@/shared/records/conversation';
import type { ReplyDraft } from '@/shared/records/draft';
import { isUploadPlace } from '@/shared/utils/media/MediaUploadQueueItem';
import { getMessageReplyMaxMediaCount } from '@/shared/utils/replyMedia';
import { pendingTextCount } from '@/shared/utils/textLimits';
import type { Reply } from './useReply';

/** What the form starts with. A stored draft may lack parts, or hold them as null. */
export const toReply = (draft: ReplyDraft | null | undefined, { defaultReply }: ReplyBox): Reply => {
  const kept = Object.entries(draft ?? {}).filter(([, part]) => part !== null && part !== undefined);
  return { ...EMPTY_REPLY, channelId: defaultReply, ...Object.fromEntries(kept) };
};

/** Where the reply goes out from. A draft may name a channel that is no longer offered: then the member chooses. */
export const getReplyChannelId = ({ replyAs }: ReplyBox, channelId?: string) => {
  if (!replyAs?.length) return channelId;
  if (replyAs.length === 1) return replyAs[0]!.id;
  return replyAs.find(({ id }) => id === channelId)?.id;
};

/** A draft may hold choices that are no longer offered: its member does not see them, and the service refuses them. */
export const getOfferedChoices = (
  {
    prependContacts,
    excludeReplyUserIds,
    sendDmLink,
  }: Pick<Reply, 'prependContacts' | 'excludeReplyUserIds' | 'sendDmLink'>,
  replyBox: ReplyBox,
) => ({
  prependContacts: prependContacts.filter((chosen) =>
    replyBox.prependContacts?.some(({ id }) => id === chosen),
  ),
  excludeReplyUserIds: excludeReplyUserIds.filter((excluded) =>
    replyBox.mentionedTwitterUsers?.some(({ id, canExclude }) => id === excluded && canExclude),
  ),
  sendDmLink: replyBox.supports?.includes('twitterDmLink') ? sendDmLink : undefined,
});

/**
 * Without a text or an action there is nothing to send; a picture alone does not count. Nor does a reply leave without a
 * picture that still goes up or has failed to, unless the member takes it out.
 */
export const canSendReply = (
  { text = '', actions = [], medias = [], channelId }: ReplyDraft,
  replyBox: ReplyBox,
  network: Channel,
) => {
  const { maxTextLength } = replyBox;
  const fits =
    (!maxTextLength || pendingTextCount(text, network, null, maxTextLength) >= 0) &&
    medias.length <= getMessageReplyMaxMediaCount(medias, replyBox);
  const isComplete = !medias.some(({ id }) => isUploadPlace(id));
  return (
    fits && isComplete && !!getReplyChannelId(replyBox, channelId) && (text !== '' || actions.length > 0)
  );
};
