/*
 * Carries out what members, macros and customers do to conversations and messages, by changing the
 * records of the world in place and telling `realtime` about it. Each single change makes its
 * checks before its first write, so a refusal leaves the record as it was. Changes to a
 * conversation end in `touch`, which gives it the new `updatedAt` that moves it up in lists.
 * `runActions` sends macro actions through the same functions, one after the other.
 */
import { found, Refusal, type Visit } from '../contract';
import { entityOf } from '../families/entities';
import { KINDS } from '../networks';
import type { Conversation, ConversationState, MacroAction, Message, Sentiment } from '../world/inboxRecords';
import { actorOf, newId } from '../world/world';
import { allowed } from './shown';

/**
 * What a change needs to know of a visit. Functions that ask for less of it, without `me`, can
 * also run when no member acts: a customer writes, or the clock wakes a conversation.
 */
export type Hand = Pick<Visit, 'world' | 'clock' | 'realtime' | 'me'>;

/**
 * A key that is left out keeps its value, while null empties it. So `assignedTo: null` takes the
 * assignee away, and no `assignedTo` leaves the assignee alone.
 */
type ConversationChanges = {
  state?: ConversationState;
  snoozedUntil?: string | null;
  isPriority?: boolean;
  sentiment?: Sentiment;
  engageInboxId?: string | null;
  assignedTo?: string | null;
  customFields?: Record<string, unknown>;
};

/** Whatever others can see of a conversation has changed: it moves up, and everyone hears of it. */
export const touch = ({ clock, realtime }: Pick<Hand, 'clock' | 'realtime'>, conversation: Conversation) => {
  conversation.updatedAt = clock.stamp();
  realtime.tell('conversation', conversation);
};

const checkChanges = ({ world, clock }: Hand, conversation: Conversation, changes: ConversationChanges) => {
  const { state, snoozedUntil, engageInboxId, assignedTo } = changes;
  // A missing time fails here, and so does an unreadable one: `Date.parse` gives NaN, which is
  // greater than nothing. A time equal to now is refused too.
  if (state === 'SNOOZED' && !(snoozedUntil && Date.parse(snoozedUntil) > clock.now())) {
    throw new Refusal(400, 'A conversation sleeps until a time that is still to come.');
  }
  // Null skips the search, so a conversation can be taken out of its inbox without naming another.
  // A named inbox must lie in the conversation's own space.
  if (engageInboxId) {
    const inbox = world.inboxFolders.find(
      ({ id, spaceId, system }) =>
        id === engageInboxId && spaceId === conversation.spaceId && system === 'engageInbox',
    );
    found(inbox, 'inbox');
  }
  if (assignedTo) {
    const people = [...world.users, ...world.userGroups];
    found(
      people.find(({ id }) => id === assignedTo),
      'assignee',
    );
  }
};

/**
 * The type of story that each new state leaves behind. As a `Record` over the states, it makes the
 * compiler ask for an entry when a state is added.
 */
const LOGGED: Record<ConversationState, string> = {
  OPEN: 'conversationReopened',
  CLOSE: 'conversationClosed',
  SNOOZED: 'conversationSnoozed',
};

/** What the activity of a conversation tells besides its notes. */
const log = ({ world, clock, realtime, me }: Hand, { id, spaceId }: Conversation, type: string) => {
  const story = { id: newId('story'), type, entity: id, actor: actorOf(me), createdAt: clock.iso() };
  entityOf(world, id).stories.push(story);
  // Listeners get the id of the story, not its content.
  realtime.tell('storyNew', { id, spaceId, story: story.id });
};

export const changeConversation = (hand: Hand, conversation: Conversation, changes: ConversationChanges) => {
  checkChanges(hand, conversation, changes);
  // Compares with the old state, so it has to come before `Object.assign`; closing what is closed
  // already logs nothing.
  if (changes.state && changes.state !== conversation.state) log(hand, conversation, LOGGED[changes.state]);
  if (changes.assignedTo) log(hand, conversation, 'conversationAssigned');
  if (changes.assignedTo === null) log(hand, conversation, 'conversationUnassigned');
  // Custom fields are merged key by key, so they must not reach `Object.assign`, which would
  // replace them all: { a: 1, b: 2 } changed by { b: 3 } becomes { a: 1, b: 3 }.
  const { customFields, ...fields } = changes;
  Object.assign(conversation, fields);
  if (customFields) conversation.customFields = { ...conversation.customFields, ...customFields };
  // Comes after the fields are copied, so that a time sent along with another state is dropped as
  // well.
  if (changes.state && changes.state !== 'SNOOZED') conversation.snoozedUntil = null;
  if (changes.state === 'CLOSE') conversation.waitingSince = null;
  // `wakeLater` reads the time from the conversation, which therefore has to be set by now.
  if (changes.state === 'SNOOZED') wakeLater(hand, conversation);
  touch(hand, conversation);
  return conversation;
};

/** Opens a conversation again when its time has come, unless someone changed it meanwhile. */
export const wakeLater = (hand: Pick<Hand, 'clock' | 'realtime'>, conversation: Conversation) => {
  const until = conversation.snoozedUntil!;
  hand.clock.at(until, () => {
    // Each snooze leaves its own call with the clock, and none is taken back. Snoozed until 10:00
    // and then until 12:00, the call at 10:00 finds another time and does nothing.
    if (conversation.state !== 'SNOOZED' || conversation.snoozedUntil !== until) return;
    Object.assign(conversation, { state: 'OPEN', snoozedUntil: null });
    touch(hand, conversation);
  });
};

export const addMessage = (
  hand: Pick<Hand, 'world' | 'clock' | 'realtime'>,
  conversation: Conversation,
  message: Partial<Message> & { text: string },
) => {
  const { world, clock } = hand;
  const kind = KINDS[conversation.type];
  // Comments hang below the first message of their thread and share its post; in an empty thread
  // both links stay undefined.
  const first = world.messages.get(conversation.messageIds[0] ?? '');
  const isComment = kind.family === 'comment';
  // The caller's fields come last and win over these defaults, which is how `contactId` or
  // `userId` gets in and tells the two sides apart.
  const created = world.messages.add({
    id: newId('message'),
    spaceId: conversation.spaceId,
    type: conversation.type,
    part: kind.part,
    channelId: conversation.channelId,
    conversationIds: [conversation.id],
    createdAt: clock.stamp(),
    parentId: isComment ? first?.id : undefined,
    postId: isComment ? first?.postId : undefined,
    isCommentEnabled: true,
    ...message,
  });
  conversation.messageIds.push(created.id);
  // A `userId` means that a member has answered, so nobody waits any longer. Otherwise a customer
  // wrote.
  if (created.userId) {
    conversation.lastRepliedAt = created.createdAt;
    conversation.waitingSince = null;
  } else {
    // Keeps the start of the waiting: whoever writes at 9:00 and again at 9:05 has waited since
    // 9:00.
    conversation.waitingSince ??= created.createdAt;
    // New words from a customer make the conversation unread for everybody, and the next line
    // opens it if it was closed or asleep.
    conversation.readBy.clear();
    if (conversation.state !== 'OPEN') Object.assign(conversation, { state: 'OPEN', snoozedUntil: null });
  }
  touch(hand, conversation);
  return created;
};

/**
 * Tells of the message alone: no conversation gets a new `updatedAt`, so hiding or deleting moves
 * none up.
 */
export const tellMessage = ({ realtime }: Pick<Hand, 'realtime'>, message: Message) =>
  realtime.tell('message', message);

/**
 * Showing a message again passes the same check, as `canHide` does not look at whether it is
 * hidden now.
 */
export const hide = (hand: Hand, message: Message, isHidden: boolean) => {
  if (!allowed(message).canHide) throw new Refusal(400, 'This message cannot be hidden.');
  message.isHidden = isHidden;
  tellMessage(hand, message);
};

export const replyPrivately = (hand: Hand, message: Message, text: string) => {
  if (!allowed(message).canReplyPrivately)
    throw new Refusal(400, 'Nobody can answer this message privately.');
  if (text.length === 0 || text.length > 1000)
    throw new Refusal(400, 'A private reply has 1 to 1000 characters.');
  // A copy of the customer's message turned into ours: without a contact, with the member as its
  // author. It keeps the channel and the conversations but is not added to their `messageIds`;
  // only `privateReplyId` leads to it.
  const reply = hand.world.messages.add({
    ...message,
    id: newId('message'),
    createdAt: hand.clock.stamp(),
    contactId: undefined,
    userId: hand.me.id,
    text,
    attachments: [],
    parentId: undefined,
    postId: undefined,
  });
  // Also closes the way for a second private reply, since `allowed` grants one only while this is
  // empty.
  message.privateReplyId = reply.id;
  tellMessage(hand, message);
  for (const id of message.conversationIds) touch(hand, hand.world.conversations.get(id)!);
};

export const deleteMessage = (
  hand: Hand,
  message: Message,
  context: { isPurgeRequest: boolean; reasonCode: string | null; reasonNote: string | null },
) => {
  const { organizationId } = hand.world.spaces.find(({ id }) => id === message.spaceId)!;
  const { settings } = hand.world.organizations.find(({ id }) => id === organizationId)!;
  // A purge overrides what the network allows, but only if it was asked for and the organization
  // of the message's space has this setting.
  const mayPurge = context.isPurgeRequest && settings.compliances.hipaa;
  if (!allowed(message).canDelete && !mayPurge) throw new Refusal(400, 'This message cannot be deleted.');
  // The record stays in the world and is only marked, so ids that point to it still lead
  // somewhere.
  message.isDeleted = true;
  message.deletedBy = { ...context, deletedBy: { name: hand.me.name } };
  tellMessage(hand, message);
};

const asList = (value: unknown) => (Array.isArray(value) ? (value as string[]) : [value as string]);

const addTags = (hand: Hand, id: string, tagIds: string[], isRemoved: boolean) => {
  const entity = entityOf(hand.world, id);
  // Tags that are named go first in either case, so adding one twice leaves a single tagging. With
  // a and b present, adding b and c gives a, b, c; removing b and c gives a.
  const others = entity.taggings.filter(({ tagId }) => !tagIds.includes(tagId));
  const added = isRemoved ? [] : tagIds.map((tagId) => ({ id: newId('tagging'), tagId }));
  entity.taggings = [...others, ...added];
  hand.realtime.tell('taggings', entity);
};

/** Does what the actions of a macro say, to a conversation and the message that the macro was used on. */
export const runActions = (
  hand: Hand,
  conversation: Conversation,
  actions: MacroAction[],
  message = hand.world.messages.get(conversation.messageIds.at(-1) ?? ''),
) => {
  const contactId = conversation.contactIds[0];
  // Each action sees what the earlier ones did. If one is refused, the loop ends there and the
  // earlier ones stay done.
  for (const { type, actionData } of actions) {
    // The value lies under the name of the action itself: `tagAdd` finds its tags in
    // `actionData.tagAdd`.
    const value = actionData?.[type];
    const doIt: Record<string, () => unknown> = {
      conversationState: () => changeConversation(hand, conversation, { state: value as ConversationState }),
      conversationAssign: () => changeConversation(hand, conversation, { assignedTo: value as string }),
      conversationPriority: () => changeConversation(hand, conversation, { isPriority: true }),
      engageInboxMove: () => changeConversation(hand, conversation, { engageInboxId: value as string }),
      watcherAdd: () => {
        const entity = entityOf(hand.world, conversation.id);
        entity.watchers = [...new Set([...entity.watchers, ...asList(value)])];
        hand.realtime.tell('watchers', entity);
      },
      tagAdd: () => message && addTags(hand, message.id, asList(value), false),
      tagRemove: () => message && addTags(hand, message.id, asList(value), true),
      contactTagAdd: () => addTags(hand, contactId, asList(value), false),
      contactTagRemove: () => addTags(hand, contactId, asList(value), true),
      // Asked beforehand, because `hide` would throw and stop the rest of the macro; here the
      // action is passed over.
      commentHide: () => message && allowed(message).canHide && hide(hand, message, true),
      commentUnhide: () => message && allowed(message).canHide && hide(hand, message, false),
      commentDelete: () =>
        message &&
        allowed(message).canDelete &&
        deleteMessage(hand, message, { isPurgeRequest: false, reasonCode: null, reasonNote: null }),
      privateReply: () => {
        const { preset } = value as { preset?: { messages: string[] } };
        if (message && preset && allowed(message).canReplyPrivately) {
          replyPrivately(hand, message, preset.messages[0]);
        }
      },
    };
    // Notifications reach people outside of this service.
    if (!type.endsWith('Notify') && !type.endsWith('CustomFieldUpdate')) {
      found(doIt[type], `action "${type}"`)();
    }
  }
};
