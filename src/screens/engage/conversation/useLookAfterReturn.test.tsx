import { act, renderHook } from '@testing-library/react-native';
import { Subject } from 'rxjs';
import { ApiContainerContext } from '@/api/http/ApiContainerProvider';
import { drafts, EMPTY_REPLY } from '@/core/drafts/drafts';
import { presence } from '@/platform/absence/presence';
import { userSelectors } from '@/store/workspace/user/slice';
import { createScreenWorkspace } from '../../testing/createScreenWorkspace';
import { useLookAfterReturn } from './useLookAfterReturn';

const { isAway } = presence;
const reply = { type: 'comment', channelId: 'shop', text: 'On its way.' } as const;
const comeBack = () => {
  presence.isAway = isAway;
  act(() => presence.returned$.next());
};

const open = (id: string) => {
  const answer$ = new Subject();
  const { state, wrapper: Workspace } = createScreenWorkspace();
  const api = { get: () => ({ getConversation: () => answer$ }) };
  const { result } = renderHook(() => useLookAfterReturn(id, []), {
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
  return { answer, found, press, memberId: userSelectors.id(state() as never) };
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
