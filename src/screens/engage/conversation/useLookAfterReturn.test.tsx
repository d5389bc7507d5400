import { act, renderHook } from '@testing-library/react-native';
import { of, Subject } from 'rxjs';
import { ApiContainerContext } from '@/api/http/ApiContainerProvider';
import { drafts, EMPTY_REPLY } from '@/core/drafts/drafts';
import { presence } from '@/platform/absence/presence';
import type { AssociatedMessage } from '@/shared/records/message';
import { userSelectors } from '@/store/workspace/user/slice';
import { createScreenWorkspace } from '../../testing/createScreenWorkspace';
import { useLookAfterReturn } from './useLookAfterReturn';

const { isAway } = presence;
const reply = { type: 'comment', channelId: 'shop', text: 'On its way.' } as const;
const comeBack = () => {
  presence.isAway = isAway;
  act(() => presence.returned$.next());
};

const open = (id: string, thread: AssociatedMessage[] = []) => {
  const answer$ = new Subject();
  const { state, wrapper: Workspace } = createScreenWorkspace();
  const newest: object[] = [];
  const fetchConversationMessages = () => of({ data: newest });
  const api = { get: () => ({ getConversation: () => answer$, fetchConversationMessages }) };
  const { result } = renderHook(() => useLookAfterReturn(id, thread), {
    wrapper: ({ children }) => (
      <ApiContainerContext.Provider value={api as never}>
        <Workspace>{children}</Workspace>
      </ApiContainerContext.Provider>
    ),
  });
  const found: unknown[] = [];
  const press = () => result.current(reply).subscribe((doubt) => found.push(doubt));
  const answer = (lastMessage: object) =>
    answer$.next({ lastMessage: { id: 'm', isBrandPost: true, ...lastMessage } });
  return { answer, found, newest, press, memberId: userSelectors.id(state() as never) };
};

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it('whoever presses Send and leaves again sends nothing unseen when they come back', () => {
  const { answer, found, press } = open('c');
  comeBack();
  press();
  presence.isAway = () => true;
  jest.advanceTimersByTime(8 * 3_600_000);
  comeBack();
  expect(found).toEqual([]);
  answer({ createdBy: { id: 'emma' } });
  expect(found).toEqual(['engage.reply.answeredMeanwhile']);
});

it('words that were waiting here go out at once only if they have not gone out from another device', () => {
  for (const [id, text, doubt] of [
    ['sent', '@mia On its  way.', 'engage.reply.unsure'],
    ['other', 'Good morning!', undefined],
  ] as const) {
    drafts.of(id, 'reply').write({ ...EMPTY_REPLY, text: reply.text });
    const { answer, found, memberId, press } = open(id);
    press();
    expect(found).toEqual([]);
    answer({ createdBy: { id: memberId }, content: { text } });
    expect(found).toEqual([doubt]);
  }
});

it('an answer counts also when the customer has written again, but not one that the member had read', () => {
  const old = { id: 'old', isBrandPost: true, createdBy: { id: 'emma' } };
  for (const [id, isMine, text, doubt] of [
    ['repeated', true, reply.text, 'engage.reply.unsure'],
    ['spoken', true, 'Good morning!', undefined],
    ['answered', false, 'It has arrived.', 'engage.reply.answeredMeanwhile'],
  ] as const) {
    const { answer, found, memberId, newest, press } = open(id, [old]);
    comeBack();
    press();
    const thanks = { id: 'thanks', isBrandPost: false, createdBy: undefined };
    newest.push(
      thanks,
      { id: 'new', isBrandPost: true, createdBy: { id: isMine ? memberId : 'emma' }, content: { text } },
      old,
    );
    answer(thanks);
    expect(found).toEqual([doubt]);
  }
});

it.each([
  ['as soon as they are back', 500, 'engage.reply.answeredMeanwhile'],
  ['once they have read what stands there', 10_000, undefined],
])('a colleague has answered, and the member presses Send %s', (_when, time, doubt) => {
  const thread: AssociatedMessage[] = [];
  const news = { id: 'new', isBrandPost: true, createdBy: { id: 'emma' } };
  const { answer, found, press } = open(`read for ${time}`, thread);
  comeBack();
  thread.push(news);
  jest.advanceTimersByTime(time);
  press();
  answer(news);
  expect(found).toEqual([doubt]);
});
