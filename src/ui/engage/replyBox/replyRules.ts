import type { Channel } from '@/shared/constants/EntityConstants';
import type { ReplyBox } from '@/shared/records/conversation';
import type { ReplyDraft } from '@/shared/records/draft';
import { getMessageReplyMaxMediaCount } from '@/shared/utils/replyMedia';
import { pendingTextCount } from '@/shared/utils/textLimits';
import type { Reply } from './useReply';

/** Where the reply goes out from. A draft may name a channel that is no longer offered: then the member chooses. */
export const getReplyChannelId = ({ replyAs = [] }: ReplyBox, channelId?: string) => {
  if (replyAs.length === 0) return channelId;
  if (replyAs.length === 1) return replyAs[0]!.id;
  return replyAs.find(({ id }) => id === channelId)?.id;
};

/** Whom a reply addresses. A draft may name people who are no longer offered, and whom its member no longer sees. */
export const getReplyRecipients = (
  { prependContacts, excludeReplyUserIds }: Pick<Reply, 'prependContacts' | 'excludeReplyUserIds'>,
  replyBox: ReplyBox,
) => ({
  prependContacts: prependContacts.filter((chosen) =>
    replyBox.prependContacts?.some(({ id }) => id === chosen),
  ),
  excludeReplyUserIds: excludeReplyUserIds.filter((excluded) =>
    replyBox.mentionedTwitterUsers?.some(({ id, canExclude }) => id === excluded && canExclude),
  ),
});

/** Without a text or an action there is nothing to send; a picture alone does not count. */
export const canSendReply = (
  { text = '', actions = [], medias = [], channelId }: ReplyDraft,
  replyBox: ReplyBox,
  network: Channel,
) => {
  const { maxTextLength } = replyBox;
  const fits =
    (!maxTextLength || pendingTextCount(text, network, null, maxTextLength) >= 0) &&
    medias.length <= getMessageReplyMaxMediaCount(medias, replyBox);
  return fits && !!getReplyChannelId(replyBox, channelId) && (text !== '' || actions.length > 0);
};
