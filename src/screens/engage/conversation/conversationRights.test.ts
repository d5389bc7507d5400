import type { ReplyBox } from '@/shared/records/conversation';
import { getConversationRights } from './conversationRights';

const all = ['notesAllowed', 'replyAllowed', 'detailsAllowed', 'canUseMacro', 'stateChangeAllowed'];
const withBox = (replyBox?: Partial<ReplyBox>) => ({ conversation: { replyBox } as never });
const section = { sectionId: 's', projectId: 'p' };

it.each([
  ['inbox: on its way, failed, or nobody can be answered', withBox(), []],
  ['inbox: an answer without a word on macros', withBox({ permissions: {} }), []],
  ['inbox: no macros', withBox({ permissions: { canUseMacro: false } }), ['canUseMacro']],
  ['inbox: refused', { ...withBox(), isReadOnly: true }, ['replyAllowed', 'canUseMacro']],
  ['section: on its way', { ...withBox(), section, replyBox: { status: 'loading' as const } }, all],
  [
    'section: an inbox for colleagues who moderate',
    {
      conversation: { permissions: { canModerate: true } },
      section,
      replyBox: { status: 'loaded' as const, access: 'viewOnly' as const, canUseMacro: false },
    },
    ['replyAllowed', 'detailsAllowed', 'canUseMacro'],
  ],
])('%s', (_what, opened, denied) => {
  const rights = Object.entries(getConversationRights(opened));
  expect(rights.filter(([, isAllowed]) => !isAllowed).map(([name]) => name)).toEqual(denied);
});
