import { z } from 'zod';
import { found, on, Refusal } from '../contract';
import { deleteMessage, type Hand, hide, replyPrivately, runActions, tellMessage } from '../inbox/changes';
import { allowed, shownMessage } from '../inbox/shown';
import type { Message } from '../world/inboxRecords';
import type { User, World } from '../world/world';
import { macroAction, refuseGuest, SENTIMENT } from './conversations';
import { openSpace } from './spaces';

const openMessage = (world: World, me: User, id: string) => {
  const message = found(world.messages.get(id), 'message');
  openSpace(world, me, message.spaceId);
  return message;
};

const channelId = z.string();
const deleteContext = z.strictObject({
  isPurgeRequest: z.boolean(),
  reasonCode: z.enum(['phi', 'pii', 'userRequested', 'other']).nullable(),
  reasonNote: z.string().nullable(),
});

const messageAction = z.discriminatedUnion('action', [
  z.strictObject({ action: z.enum(['LIKE', 'UNLIKE']), channelId: channelId.optional() }),
  z.strictObject({ action: z.enum(['REACT', 'UNREACT']), channelId, reactionType: z.string() }),
  z.strictObject({ action: z.enum(['RETWEET', 'UNRETWEET']), channelId }),
  z.strictObject({ action: z.enum(['HIDE', 'UNHIDE', 'DISABLE_COMMENTS', 'ENABLE_COMMENTS']) }),
  z.strictObject({ action: z.literal('PRIVATE_REPLY'), privateReply: z.string() }),
  z.strictObject({ action: z.literal('DELETE'), deleteContext }),
]);

const check = (isAllowed: boolean, what: string) => {
  if (!isAllowed) throw new Refusal(400, `The network does not let you ${what} this message.`);
};

const act = (hand: Hand, message: Message, data: z.infer<typeof messageAction>) => {
  const can = allowed(message);
  const toggle = (ids: string[] = [], id: string, isOn: boolean) => [
    ...ids.filter((one) => one !== id),
    ...(isOn ? [id] : []),
  ];
  switch (data.action) {
    case 'LIKE':
    case 'UNLIKE': {
      check(can.canLike, 'like');
      const channel = found(data.channelId ?? message.channelId, 'channel');
      message.likes = toggle(message.likes, channel, data.action === 'LIKE');
      break;
    }
    case 'REACT':
    case 'UNREACT': {
      check(!!can.rules.reactions?.includes(data.reactionType), `react with ${data.reactionType} to`);
      const others = (message.reactions ?? []).filter((one) => one.channelId !== data.channelId);
      const { channelId: channel, reactionType } = data;
      message.reactions =
        data.action === 'REACT' ? [...others, { channelId: channel, reactionType }] : others;
      break;
    }
    case 'RETWEET':
    case 'UNRETWEET':
      check(can.canRetweet, 'retweet');
      message.retweets = toggle(message.retweets, data.channelId, data.action === 'RETWEET');
      break;
    case 'HIDE':
    case 'UNHIDE':
      hide(hand, message, data.action === 'HIDE');
      return;
    case 'DISABLE_COMMENTS':
    case 'ENABLE_COMMENTS':
      check(can.canDisableComments, 'close the comments of');
      message.isCommentEnabled = data.action === 'ENABLE_COMMENTS';
      break;
    case 'PRIVATE_REPLY':
      replyPrivately(hand, message, data.privateReply);
      return;
    case 'DELETE':
      deleteMessage(hand, message, data.deleteContext);
      return;
  }
  tellMessage(hand, message);
};

export const messages = [
  on('GET /v1/messages/:id', {}, ({ world, me, params }) =>
    shownMessage(world, me, openMessage(world, me, params.id)),
  ),
  on(
    'PUT /v1/messages/:id',
    { body: z.strictObject({ enrichments: z.strictObject({ sentiment: SENTIMENT }) }) },
    (visit) => {
      const message = openMessage(visit.world, visit.me, visit.params.id);
      message.sentiment = visit.body.enrichments.sentiment;
      tellMessage(visit, message);
      return shownMessage(visit.world, visit.me, message);
    },
  ),
  on('POST /v1/messages/:id/action', { body: messageAction }, (visit) => {
    const message = openMessage(visit.world, visit.me, visit.params.id);
    refuseGuest(visit);
    act(visit, message, visit.body);
    return shownMessage(visit.world, visit.me, message);
  }),
  on(
    'POST /v1/messages/:id/execute_actions',
    { body: z.strictObject({ actions: z.array(macroAction), macroId: z.string() }) },
    (visit) => {
      const message = openMessage(visit.world, visit.me, visit.params.id);
      refuseGuest(visit);
      const conversation = found(visit.world.conversations.get(message.conversationIds[0]), 'conversation');
      found(visit.world.macros.get(visit.body.macroId), 'macro');
      runActions(visit, conversation, visit.body.actions, message);
      return shownMessage(visit.world, visit.me, message);
    },
  ),
  on('DELETE /v1/messages/:id', {}, (visit) => {
    const message = openMessage(visit.world, visit.me, visit.params.id);
    deleteMessage(visit, message, { isPurgeRequest: false, reasonCode: null, reasonNote: null });
    return {};
  }),
];
