/*
 * Plays the customers' side of the inbox, which needs no member and so takes a `Hand` without
 * `me`. Both ways of writing end in `addMessage`, which reopens, marks as unread and tells;
 * `takeBack` marks the message itself.
 */
import { found } from '../contract';
import { KINDS } from '../networks';
import type { Message } from '../world/inboxRecords';
import { newId } from '../world/world';
import { addMessage, type Hand } from './changes';

type Letter = Partial<Message> & { text: string };

/** A customer writes once more in a conversation. */
export const writeAgain = (hand: Omit<Hand, 'me'>, conversationId: string, letter: Letter) => {
  const conversation = found(hand.world.conversations.get(conversationId), 'conversation');
  // The letter comes last, so it may name another sender than the first participant.
  return addMessage(hand, conversation, { contactId: conversation.contactIds[0], ...letter });
};

/** A new customer writes to a channel of the space. */
export const writeFirst = (
  hand: Omit<Hand, 'me'>,
  { spaceId, type = 'fb_pm', name = 'Robin Marsh', ...letter }: Letter & { spaceId: string; name?: string },
) => {
  // Looked up before anything is added, so an unknown type leaves no contact behind.
  const { network } = found(KINDS[type], 'type');
  // A channel without `spaceIds` serves every space. If none fits, the conversation goes without a
  // channel.
  const channel = hand.world.channels.find(
    (one) => one.network === network && (!one.spaceIds || one.spaceIds.includes(spaceId)),
  );
  const externalId = newId(network);
  const contact = hand.world.contacts.add({
    id: newId('contact'),
    spaceId,
    name,
    email: '',
    phone: '',
    picture: null,
    profiles: [{ externalId, network, username: externalId, channelAssociations: [] }],
    customFields: {},
  });
  // Starts without messages; `addMessage` below needs its id and fills in the list and
  // `waitingSince`.
  const conversation = hand.world.conversations.add({
    id: newId('conversation'),
    spaceId,
    type,
    channelId: channel?.id,
    contactIds: [contact.id],
    messageIds: [],
    state: 'OPEN',
    snoozedUntil: null,
    isPriority: false,
    assignedTo: null,
    engageInboxId: null,
    sentiment: 'NEUTRAL',
    title: letter.title ?? null,
    createdAt: hand.clock.iso(),
    updatedAt: hand.clock.iso(),
    lastRepliedAt: null,
    waitingSince: null,
    readBy: new Set(),
    customFields: {},
  });
  addMessage(hand, conversation, { contactId: contact.id, ...letter });
  return conversation;
};

/** A customer, or the network, takes a message back. */
export const takeBack = ({ world, realtime }: Omit<Hand, 'me'>, messageId: string) => {
  const message = found(world.messages.get(messageId), 'message');
  message.isDeleted = true;
  // Unlike `deleteMessage`, this asks no `allowed` and names no member.
  message.deletedBy = { isPurgeRequest: false, reasonCode: 'network_reported_deleted', reasonNote: null };
  realtime.tell('messageGone', message);
  realtime.tell('message', message);
};
