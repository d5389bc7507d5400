import type { ReplyBox } from '@/shared/records/conversation';
import type { ReplyDraft } from '@/shared/records/draft';
import { migrateStoredReplyDraft } from './migrateStoredReplyDraft';
import { canSendReply, getOfferedChoices, getReplyChannelId, toReply } from './replyRules';

const channel = (id: string) => ({ id, name: id, network: 'twitter', icon: {} }) as never;
const replyBox: ReplyBox = {
  replyAs: [channel('a'), channel('b')],
  maxTextLength: 40,
  supports: ['image'],
  maxImages: 1,
};
const longAddress = `https://example.com/${'tea/'.repeat(30)}`;

it.each([
  ['a draft of today', { channelId: 'a', text: 'Hi' }, { channelId: 'a', text: 'Hi' }],
  ['an old draft keeps its channel', { socialProfile: 'b', text: 'Hi' }, { channelId: 'b', text: 'Hi' }],
  ['the newer name counts', { socialProfile: 'b', channelId: 'a' }, { channelId: 'a' }],
  ['no draft', undefined, undefined],
])('reads %s', (_what, stored, draft) => expect(migrateStoredReplyDraft(stored)).toEqual(draft));

it.each([
  ['the chosen one', replyBox, 'b', 'b'],
  ['none, rather than another one than the member chose', replyBox, 'gone', undefined],
  ['the only one, which is what the member sees', { replyAs: [channel('a')] }, 'gone', 'a'],
])('answers as %s', (_why, box, chosen, id) => expect(getReplyChannelId(box, chosen)).toBe(id));

it('starts with all parts, whatever a stored draft lacks', () => {
  const stored = { text: 'Hi', medias: null, actions: null, channelId: null } as unknown as ReplyDraft;
  expect(toReply(stored, { ...replyBox, defaultReply: 'a' })).toMatchObject({
    channelId: 'a',
    text: 'Hi',
    medias: [],
    actions: [],
  });
});

it('sends nothing that the member chose earlier and no longer sees', () => {
  const draft = {
    prependContacts: ['gone', 'c1'],
    excludeReplyUserIds: ['gone', 'u1', 'u2'],
    sendDmLink: true,
  };
  const offered = {
    prependContacts: [{ id: 'c1', name: 'Mia' }],
    mentionedTwitterUsers: [
      { id: 'u1', name: 'Ben', canExclude: true },
      { id: 'u2', name: 'Tom', canExclude: false },
    ],
  };
  expect(getOfferedChoices(draft, offered as ReplyBox)).toEqual({
    prependContacts: ['c1'],
    excludeReplyUserIds: ['u1'],
  });
});

it.each([
  ['nothing', {}, 'facebook', false],
  ['a picture alone', { medias: [{ id: 'm', mediaType: 'photo' as const }] }, 'facebook', false],
  ['a picture that is not up', { text: 'Here', medias: [{ id: 'upload:1' }] }, 'facebook', false],
  ['an action alone', { actions: [{ type: 'conversationPriority', actionData: null }] }, 'facebook', true],
  ['a text that fits', { text: 'x'.repeat(40) }, 'facebook', true],
  ['a text that is too long', { text: 'x'.repeat(41) }, 'facebook', false],
  ['a long address, where the network shortens it', { text: longAddress }, 'twitter', true],
  ['a long address, where it does not', { text: longAddress }, 'facebook', false],
  ['a picture with its text', { text: 'Hi', medias: [{ id: 'm' }] }, 'facebook', true],
  [
    'more pictures than one reply takes',
    { text: 'Hi', medias: [{ id: 'm' }, { id: 'n' }] },
    'facebook',
    false,
  ],
  ['a text without a channel', { text: 'Hi', channelId: 'gone' }, 'facebook', false],
] as const)('whether %s can go', (_what, reply, network, isAllowed) =>
  expect(canSendReply({ channelId: 'a', ...reply } as never, replyBox, network)).toBe(isAllowed),
);
