import { z } from 'zod';
import { found, Mistake, on, Refusal, type Visit } from '../contract';
import { addMessage, changeConversation, runActions } from '../inbox/changes';
import { shownChannel, shownConversation, shownMessage } from '../inbox/shown';
import { KINDS, NETWORKS } from '../networks';
import { type Order, toPage } from '../table';
import type { Attachment, Conversation, Message } from '../world/inboxRecords';
import { isOffered, type User, type World } from '../world/world';
import { openSpace } from './spaces';

export const openConversation = (world: World, me: User, id: string) => {
  const conversation = found(world.conversations.get(id), 'conversation');
  openSpace(world, me, conversation.spaceId);
  return conversation;
};

export const STATE = z.enum(['OPEN', 'CLOSE', 'SNOOZED']);
export const SENTIMENT = z.enum(['POSITIVE', 'NEUTRAL', 'NEGATIVE', 'MIXED']);
const detailed = z.literal('detailed');
export const macroAction = z.looseObject({
  type: z.string(),
  actionData: z.record(z.string(), z.unknown()).nullish(),
});

const patch = z
  .strictObject({
    state: STATE,
    snoozedUntil: z.iso.datetime().nullable(),
    isPriority: z.boolean(),
    sentiment: SENTIMENT,
    engageInboxId: z.string().nullable(),
    assignedTo: z.string().nullable(),
    customFields: z.record(z.string(), z.unknown()),
    format: detailed,
  })
  .partial();

export const bulkChange = {
  newState: STATE.optional(),
  snoozedUntil: z.iso.datetime().nullish(),
  engageInboxId: z.string().optional(),
  assignedTo: z.string().nullish(),
  customFields: z.record(z.string(), z.unknown()).optional(),
};

type BulkChange = z.infer<z.ZodObject<typeof bulkChange>>;

export const changeMany = (
  visit: Visit,
  conversations: Conversation[],
  { newState, ...change }: BulkChange,
) => {
  const changes = { ...change, ...(newState && { state: newState }) };
  const wanted = Object.keys(changes).filter((key) => key !== 'snoozedUntil');
  if (wanted.length !== 1) throw new Mistake(400, 'One change at a time.');
  return {
    data: conversations.map((conversation) =>
      shownConversation(visit.world, visit.me, changeConversation(visit, conversation, changes)),
    ),
  };
};

const reply = z.strictObject({
  channelId: z.string(),
  type: z.literal('comment'),
  text: z.string().optional(),
  prependContacts: z.array(z.string()).optional(),
  excludeReplyUserIds: z.array(z.string()).optional(),
  // By their ids: only the form holds whole records.
  medias: z.array(z.string()).optional(),
  actions: z.array(macroAction).optional(),
  sendDmLink: z.boolean().optional(),
});

const DAY = 86_400_000;

/** Guests see the inbox, and nobody hears of them there. */
export const refuseGuest = ({ world, me }: Pick<Visit, 'world' | 'me'>) => {
  const member = world.members.find(({ userId, isActive }) => userId === me.id && isActive);
  if (member?.isGuest) throw new Refusal(403, 'Guests can only read.');
};

/** Who may answer, and how; null where nobody can. */
const replyBoxOf = ({ world, me }: Pick<Visit, 'world' | 'me'>, conversation: Conversation) => {
  const kind = KINDS[conversation.type];
  if (!conversation.channelId || kind.family === 'find') return null;
  const rules = NETWORKS[kind.network];
  const isPrivate = kind.family === 'message';
  const messages = conversation.messageIds.map((id) => world.messages.get(id)!);
  const lastHeard = messages.findLast(({ contactId }) => contactId);
  const channels = world.channels.filter(
    ({ id, network, spaceIds, isValid }) =>
      network === kind.network &&
      isValid &&
      isOffered(spaceIds, conversation.spaceId) &&
      (id === conversation.channelId || kind.family === 'mention'),
  );
  const isTweet = conversation.type.startsWith('tw_') && !isPrivate;
  const participants = conversation.contactIds.map((id) => world.contacts.get(id)!);
  return {
    replyAs: channels.map(({ id }) => shownChannel(world, id)),
    defaultReply: conversation.channelId,
    canPublicReply: true,
    maxTextLength: (isPrivate && rules.messageLength) || rules.replyLength,
    supports: [...rules.replyMedia, ...(isTweet ? ['twitterDmLink'] : [])],
    maxImages: rules.replyImages ?? 1,
    prependContacts:
      kind.family === 'comment' && participants.length > 1
        ? participants.map(({ id, name }) => ({ id, name }))
        : [],
    mentionedTwitterUsers: isTweet
      ? participants.map(({ id, name, profiles }, index) => ({
          id,
          name,
          username: profiles[0].username,
          canExclude: index > 0,
        }))
      : [],
    ...(isPrivate &&
      rules.windowDays && {
        messengerReplyWindowEndAt: new Date(
          Date.parse(lastHeard?.createdAt ?? conversation.createdAt) + rules.windowDays * DAY,
        ).toISOString(),
      }),
    messengerThreadHasAnotherOwner: !!conversation.hasAnotherOwner,
    permissions: {
      canModerate: true,
      canUseMacro: !world.members.find(({ userId }) => userId === me.id)?.isGuest,
    },
  };
};

/** X counts an address as 23 characters, and a character of Chinese or Japanese as two. */
const lengthOf = (text: string, network: string) => {
  if (network !== 'twitter') return text.length;
  const plain = text.normalize('NFC').replace(/https?:\/\/\S+/g, 'x'.repeat(23));
  return [...plain].reduce((sum, letter) => {
    const code = letter.codePointAt(0)!;
    const isLight =
      code <= 4351 ||
      (code >= 8192 && code <= 8205) ||
      (code >= 8208 && code <= 8223) ||
      (code >= 8242 && code <= 8247);
    return sum + (isLight ? 1 : 2);
  }, 0);
};

const toAttachments = (visit: Visit, ids: string[], box: NonNullable<ReturnType<typeof replyBoxOf>>) => {
  const medias = ids.map((id) =>
    found(
      visit.world.medias.find((media) => media.id === id),
      'medium',
    ),
  );
  const isSingle = medias.some(({ isVideo, isGif }) => isVideo || isGif);
  if (medias.length > (isSingle ? 1 : box.maxImages))
    throw new Mistake(400, 'More media than this reply takes.');
  return medias.map(({ id, mediaType, url, previewUrl, contentType }): Attachment => {
    const type = mediaType === 'photo' ? 'image' : mediaType;
    if (!box.supports.includes(type)) throw new Mistake(400, `This reply takes no ${type}.`);
    return {
      type: mediaType === 'video' ? 'video' : 'photo',
      mediaType,
      media: { source: url, imageSrc: previewUrl, previewUrl, contentType, mediaId: id },
    };
  });
};

const sendReply = (visit: Visit<z.infer<typeof reply>>) => {
  const { world, clock, me, params, body } = visit;
  const conversation = openConversation(world, me, params.id);
  refuseGuest(visit);
  const box = replyBoxOf(visit, conversation);
  if (!box) throw new Mistake(400, 'Nobody can answer this conversation.');
  const text = body.text ?? '';
  const { network } = KINDS[conversation.type];
  // The app cannot tell: a box may name a channel that it no longer lists.
  if (
    body.channelId === box.defaultReply &&
    !world.channels.find(({ id }) => id === body.channelId)?.isValid
  ) {
    throw new Refusal(400, 'The channel has to be connected again.');
  }
  if (!box.replyAs.some((channel) => channel?.id === body.channelId)) {
    throw new Mistake(400, 'This channel cannot answer here.');
  }
  if (!text && !body.actions?.length) throw new Mistake(400, 'A reply needs a text or an action.');
  if (lengthOf(text, network) > box.maxTextLength) throw new Mistake(400, 'This reply is too long.');
  if (box.messengerReplyWindowEndAt && Date.parse(box.messengerReplyWindowEndAt) < clock.now()) {
    throw new Refusal(400, 'The time for an answer is over.');
  }
  for (const id of body.prependContacts ?? []) {
    found(
      box.prependContacts.find((contact) => contact.id === id),
      'contact to mention',
    );
  }
  const excludable = box.mentionedTwitterUsers.filter(({ canExclude }) => canExclude).map(({ id }) => id);
  if (body.excludeReplyUserIds?.some((id) => !excludable.includes(id))) {
    throw new Mistake(400, 'This user cannot be left out of the reply.');
  }
  if (body.sendDmLink && !box.supports.includes('twitterDmLink')) {
    throw new Mistake(400, 'A link to a direct message cannot be sent here.');
  }
  const attachments = toAttachments(visit as Visit, body.medias ?? [], box);
  const newMessages: Message[] = [];
  if (text || attachments.length > 0) {
    newMessages.push(
      addMessage(visit, conversation, { text, attachments, userId: me.id, channelId: body.channelId }),
    );
  }
  const answered = world.messages.get(conversation.messageIds.at(newMessages.length > 0 ? -2 : -1) ?? '');
  runActions(visit, conversation, body.actions ?? [], answered);
  conversation.readBy.add(me.id);
  return {
    conversation: shownConversation(world, me, conversation),
    newMessages: newMessages.map((message) => shownMessage(world, me, message)),
  };
};

const newestFirst = (id: string): Order<Message> => ({
  name: `thread ${id}`,
  by: ({ createdAt }) => createdAt,
  isDescending: true,
});

export const threadRequest = z.strictObject({
  limit: z.number().int().min(1).max(100),
  before: z.string().optional(),
  after: z.string().optional(),
});

export const threadPage = (
  { world, me, body }: Visit<z.infer<typeof threadRequest>>,
  { id, messageIds }: Conversation,
) => {
  const messages = messageIds.flatMap((messageId) => world.messages.get(messageId) ?? []);
  const { data, meta } = toPage(messages, newestFirst(id), body);
  return { data: data.map((message) => shownMessage(world, me, message)), meta };
};

type Transforms = Record<string, (text: string) => string>;

const TRANSFORMS: Transforms = {
  rephrase: (text) => `In other words: ${text}`,
  moreConcise: (text) => text.split(/(?<=[.!?。！？])/)[0].trim(),
  moreFriendly: (text) => `${text} 😊`,
  moreFormal: (text) => `Dear customer,\n${text}\nKind regards`,
  expand: (text) => `${text} Please let us know if there is anything else that we can do for you.`,
  fixGrammar: (text) => text.charAt(0).toUpperCase() + text.slice(1),
};

const JAPANESE_TRANSFORMS: Transforms = {
  ...TRANSFORMS,
  rephrase: (text) => `言い換えますと、${text}`,
  moreFormal: (text) => `いつもお世話になっております。\n${text}\n何卒よろしくお願い申し上げます。`,
  expand: (text) => `${text}ほかにもご不明な点がございましたら、お気軽にお問い合わせください。`,
};

export const conversations = [
  on(
    'GET /v1/conversations/:id',
    { query: z.strictObject({ format: detailed, read: z.literal('true').optional() }) },
    ({ world, me, params, query }) => {
      const conversation = openConversation(world, me, params.id);
      if (query.read) conversation.readBy.add(me.id);
      return shownConversation(world, me, conversation, true);
    },
  ),
  on('PATCH /v1/conversations/:id', { body: patch }, (visit) => {
    const { format: _format, ...changes } = visit.body;
    if (Object.keys(changes).length === 0) throw new Mistake(400, 'Nothing is to be changed.');
    const conversation = openConversation(visit.world, visit.me, visit.params.id);
    return shownConversation(visit.world, visit.me, changeConversation(visit, conversation, changes), true);
  }),
  on('POST /v1/conversations/:id/reply_box', {}, (visit) => {
    const conversation = openConversation(visit.world, visit.me, visit.params.id);
    refuseGuest(visit);
    return replyBoxOf(visit, conversation);
  }),
  on(
    'POST /v1/conversations/:id/send',
    { query: z.strictObject({ format: detailed }), body: reply },
    sendReply as never,
  ),
  on(
    'POST /v1/conversations/:id/execute_actions',
    { body: z.strictObject({ actions: z.array(macroAction), macroId: z.string() }) },
    (visit) => {
      const conversation = openConversation(visit.world, visit.me, visit.params.id);
      refuseGuest(visit);
      found(visit.world.macros.get(visit.body.macroId), 'macro');
      runActions(visit, conversation, visit.body.actions);
      return {};
    },
  ),
  on('POST /v1/conversations/:id/associated_messages', { body: threadRequest }, (visit) =>
    threadPage(visit, openConversation(visit.world, visit.me, visit.params.id)),
  ),
  on('GET /v1/conversations/:id/ai/transform/summarize', {}, ({ world, me, params }) => {
    const { contactIds, messageIds } = openConversation(world, me, params.id);
    const { name } = world.contacts.get(contactIds[0])!;
    const first = world.messages.get(messageIds[0])!;
    const ours = messageIds.filter((id) => world.messages.get(id)?.userId).length;
    const english = `${name} wrote: “${first.text}” The team has answered ${ours === 1 ? 'once' : `${ours} times`}.`;
    const japanese = `${name}からの内容：「${first.text}」チームからの返信は${ours}件です。`;
    return { completionText: me.language === 'ja' ? japanese : english };
  }),
  on(
    'POST /v1/ai/transform/:key',
    { body: z.strictObject({ inputText: z.string().min(1), languageCode: z.string().optional() }) },
    ({ params, body }) => {
      if (params.key === 'translate') {
        if (!body.languageCode) throw new Mistake(400, 'Into which language?');
        return { completionText: `(${body.languageCode}) ${body.inputText}` };
      }
      const transforms = /[ぁ-ん]/.test(body.inputText) ? JAPANESE_TRANSFORMS : TRANSFORMS;
      return { completionText: found(transforms[params.key], 'transform')(body.inputText) };
    },
  ),
  on(
    'POST /v1/spaces/:spaceId/conversation_bulk_action',
    { body: z.strictObject({ conversationIds: z.array(z.string()), ...bulkChange }) },
    (visit) => {
      const { conversationIds, ...change } = visit.body;
      openSpace(visit.world, visit.me, visit.params.spaceId);
      const chosen = conversationIds.map((id) => openConversation(visit.world, visit.me, id));
      return changeMany(visit as Visit, chosen, change);
    },
  ),
];
