/*
 * Turns records of the world into the answers that members see, without changing any of them.
 * `allowed` joins the rules of a network with the state of one message; `shownMessage` sends its
 * flags along, and the functions that change messages check the same flags. `shownConversation`
 * carries its last message inside, and that one in turn carries its parent, post, quoted message
 * and private reply.
 */
import { glyphIcon, KINDS, NETWORKS, POST_PARTS } from '../networks';
import type { Conversation, Message } from '../world/inboxRecords';
import type { User, World } from '../world/world';

/**
 * Picks these three fields so that the rest of a member's or channel's record stays out of the
 * answer.
 */
const nameOf = (record: { id: string; name: string; icon: unknown }) => ({
  id: record.id,
  name: record.name,
  icon: record.icon,
});

/** A member or a group, as an assignee. */
const assigneeOf = (world: World, id: string) => {
  const found =
    world.users.find((user) => user.id === id) ?? world.userGroups.find((group) => group.id === id);
  return found && nameOf(found);
};

/**
 * Only reads: whatever has no entity yet counts as having no tags.
 */
export const taggingsOf = (world: World, id: string) => world.entities.get(id)?.taggings ?? [];

export const shownChannel = (world: World, channelId?: string) => {
  const channel = world.channels.find(({ id }) => id === channelId);
  return channel && { ...nameOf(channel), network: channel.network, type: channel.type };
};

/**
 * A type that `KINDS` lacks counts as public, which leaves it open to the actions in `allowed`.
 */
const isPrivate = ({ type }: Pick<Message, 'type'>) => KINDS[type]?.family === 'message';

/** What the network lets people do with this message. */
export const allowed = (message: Message) => {
  // The type tells the network; where `KINDS` lacks it, the part does, as `yt_video` leads to
  // youtube. One of the two has to match, or there are no rules to read below.
  const network = (KINDS[message.type]?.network ??
    Object.keys(POST_PARTS).find((name) => POST_PARTS[name].part === message.part)) as string;
  const rules = NETWORKS[network];
  // A message without a contact is our own. `addMessage` and `replyPrivately` keep to this.
  const isOurs = !message.contactId;
  const isGone = !!message.isDeleted || !!message.deletedBy;
  // Every flag below needs this, so a private message, a deleted one or one without a channel
  // allows nothing.
  const isPublic = !isPrivate(message) && !!message.channelId && !isGone;
  // A rule that a network leaves out becomes false. On Instagram a customer's comment can be
  // hidden but not closed for comments; for our own post it is the other way round.
  return {
    network,
    rules,
    canLike: isPublic && !!rules.canLike,
    canSwitchProfile: isPublic && !!rules.canSwitchProfile,
    canHide: isPublic && !isOurs && !!rules.canHide,
    canDisableComments: isPublic && isOurs && !!rules.canDisableComments,
    canRetweet: isPublic && !!rules.canRetweet,
    canReplyPrivately: isPublic && !isOurs && !!rules.canReplyPrivately && !message.privateReplyId,
    canDelete: isPublic && !!rules.canDelete,
  };
};

/**
 * Offsets and lengths count whole characters, not UTF-16 units, which is why the text is spread
 * first. After an emoji and a space, an address has index 3 but offset 2.
 */
const textTagsOf = (text: string) =>
  [...text.matchAll(/https?:\/\/\S+/g)].map((match) => ({
    offset: [...text.slice(0, match.index)].length,
    length: [...match[0]].length,
    text: match[0],
    link: match[0],
  }));

/** A message as the service answers it, with the messages that it belongs to inside. */
export const shownMessage = (world: World, me: User, message: Message): Record<string, unknown> => {
  // Taking `network` and `rules` out leaves just the flags in `can`, which are spread into the
  // answer at the end.
  const { network, rules, ...can } = allowed(message);
  const contact = world.contacts.get(message.contactId ?? '');
  const author = world.users.find(({ id }) => id === message.userId);
  const channel = shownChannel(world, message.channelId);
  const channelPicture = world.channels.find(({ id }) => id === message.channelId)?.icon;
  // Only the labels are needed here, by the member's language; a post of our own has no entry in
  // `KINDS` and takes its label from its network.
  const kind = KINDS[message.type] ?? POST_PARTS[network];
  // Goes on through the linked messages until a link is empty or leads nowhere. Links must never
  // form a circle, or this would not end.
  const inner = (id?: string) => {
    const record = id ? world.messages.get(id) : undefined;
    return record && shownMessage(world, me, record);
  };
  // A purge empties the content and leaves out title and metadata; after a usual deletion the
  // content is still sent, with `isDeleted` set.
  const isPurged = message.deletedBy?.isPurgeRequest;
  return {
    id: message.id,
    spaceId: message.spaceId,
    messageType: message.part,
    messageTypeLocalized: kind[me.language],
    network,
    icon: glyphIcon(rules.glyph),
    channel,
    isBrandPost: !contact,
    isInbound: !!contact,
    createdAt: message.createdAt,
    createdBy: author && { id: author.id, name: author.name },
    senderProfile: contact
      ? { id: contact.id, name: contact.name, picture: contact.picture }
      : channel && {
          id: channel.id,
          name: channel.name,
          picture: channelPicture?.type === 'avatar' ? channelPicture.avatar.url : null,
        },
    receiverProfile: contact && channel && { id: channel.id, name: channel.name },
    channelOptions: message.recommendation && { recommendationType: message.recommendation },
    content: isPurged
      ? { text: '', formattedText: '', textTags: [], attachments: [] }
      : {
          text: message.text,
          formattedText: message.text,
          textTags: textTagsOf(message.text),
          title: message.title,
          attachments: message.attachments ?? [],
          metadata: message.metadata,
          isUnsupported: message.isUnsupported,
        },
    starRating: message.starRating,
    parentMessage: inner(message.parentId),
    postMessage: inner(message.postId),
    quotedMessage: inner(message.quotedId),
    privateReplyMessage: inner(message.privateReplyId),
    syncErrorFromNetwork: message.hasSyncError,
    moderation: message.moderation && { state: message.moderation },
    userActivityMap: {
      LIKE: message.likes ?? [],
      RETWEET: message.retweets ?? [],
      reactions: message.reactions ?? [],
    },
    supportedReactions: rules.reactions,
    enrichments: { sentiment: message.sentiment ?? null },
    isHidden: !!message.isHidden,
    isCommentEnabled: message.isCommentEnabled !== false,
    isDeleted: !!message.isDeleted,
    deletedBy: message.deletedBy,
    permalink: isPrivate(message) ? null : `https://${network}.example/${message.id}`,
    associatedConversations: message.conversationIds,
    taggings: taggingsOf(world, message.id),
    ...can,
  };
};

/** A conversation as lists answer it. A single one (`isDetail`) leaves out an assignee that it lacks. */
export const shownConversation = (world: World, me: User, conversation: Conversation, isDetail = false) => {
  const kind = KINDS[conversation.type];
  const last = world.messages.get(conversation.messageIds.at(-1) ?? '');
  // An answer given privately to the last message takes its place in the summary, though it is not
  // in `messageIds`.
  const privateReply = world.messages.get(last?.privateReplyId ?? '');
  const assignee = conversation.assignedTo ? assigneeOf(world, conversation.assignedTo) : undefined;
  // A membership that has ended does not count, even if it was a guest's.
  const membership = world.members.find(({ userId, isActive }) => userId === me.id && isActive);
  // Contacts that no longer exist drop out of the participants. Without an assignee a list answers
  // null, while a single conversation gets undefined, which JSON leaves out.
  return {
    id: conversation.id,
    spaceId: conversation.spaceId,
    network: kind.network,
    channel: shownChannel(world, conversation.channelId),
    conversationType: conversation.type,
    conversationTypeLocalized: kind[me.language],
    icon: glyphIcon(NETWORKS[kind.network].glyph),
    brandKeyword: conversation.keyword ? { name: conversation.keyword } : undefined,
    participants: conversation.contactIds.flatMap((id) => {
      const contact = world.contacts.get(id);
      return contact ? [{ id, type: 'contact', name: contact.name, picture: contact.picture }] : [];
    }),
    state: conversation.state,
    snoozedUntil: conversation.snoozedUntil,
    isPriority: conversation.isPriority,
    assignedTo: assignee ?? (isDetail ? undefined : null),
    engageInboxId: conversation.engageInboxId,
    sentiment: conversation.sentiment,
    title: conversation.title,
    summary: last?.deletedBy?.isPurgeRequest ? '' : ((privateReply ?? last)?.text ?? ''),
    isLastMessagePrivateReply: !!privateReply,
    createdAt: conversation.createdAt,
    updatedAt: conversation.updatedAt,
    isRead: conversation.readBy.has(me.id),
    permissions: { canModerate: !membership?.isGuest },
    customFields: conversation.customFields,
    lastMessage: last && shownMessage(world, me, last),
    watchers: world.entities.get(conversation.id)?.watchers ?? [],
  };
};
