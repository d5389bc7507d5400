import { NavigationContext } from '@react-navigation/native';
import { act, renderHook } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { type Observable, of, Subject } from 'rxjs';
import type { ApiContainer } from '@/api/http/ApiContainer';
import { ApiContainerContext } from '@/api/http/ApiContainerProvider';
import { drafts, EMPTY_REPLY } from '@/core/drafts/drafts';
import { createScreenWorkspace } from '../../testing/createScreenWorkspace';
import { useConversationAnswers } from './useConversationAnswers';
import type { Doubt } from './useLookAfterReturn';

const SEND = 'ConversationApiService.sendReply';
const navigation = { isFocused: () => true, addListener: () => () => {} };
const begin = () => ({ fail: () => {}, end: () => {}, leave: () => {} });

it('a reply that waits for a look goes out once, also when its page is opened anew meanwhile', () => {
  jest.useFakeTimers();
  drafts.enter('mio');
  drafts.open();
  const { answer, sentCount, wrapper: Workspace } = createScreenWorkspace();
  const wrapper = ({ children }: PropsWithChildren) => (
    <NavigationContext.Provider value={navigation as never}>
      <Workspace>{children}</Workspace>
    </NavigationContext.Provider>
  );
  const reply = { ...EMPTY_REPLY, text: 'On its way.', channelId: 'shop' };
  const sendFromNewPage = (findDoubt: () => Observable<Doubt | undefined>) => {
    const options = { canUseMacro: true, fetchNewest: () => {}, findDoubt, begin };
    const page = renderHook(() => useConversationAnswers({ id: 'c' }, options), { wrapper });
    act(() => page.result.current.answers.onReply({ ...reply, medias: [] } as never));
    page.unmount();
  };
  const draft = drafts.of('c', 'reply');
  draft.write(reply);

  const look$ = new Subject<undefined>();
  sendFromNewPage(() => look$);
  sendFromNewPage(() => of(undefined));
  expect([sentCount(SEND), draft.isSending]).toEqual([0, true]);
  act(() => look$.next(undefined));
  act(() => look$.complete());
  answer(SEND, { conversation: { id: 'c' }, newMessages: [] });
  expect([sentCount(SEND), draft.isSending, draft.value?.text]).toEqual([1, false, '']);
  jest.useRealTimers();
});

it("a note of another host's editor, which keeps no draft, runs its macro", () => {
  const { answer, wrapper: Workspace } = createScreenWorkspace();
  const executeActions = jest.fn(() => of({}));
  const api = { get: () => ({ executeActions }) } as unknown as ApiContainer;
  const wrapper = ({ children }: PropsWithChildren) => (
    <NavigationContext.Provider value={navigation as never}>
      <ApiContainerContext.Provider value={api}>
        <Workspace>{children}</Workspace>
      </ApiContainerContext.Provider>
    </NavigationContext.Provider>
  );
  const options = { canUseMacro: true, fetchNewest: () => {}, findDoubt: () => of(undefined), begin };
  const { result } = renderHook(() => useConversationAnswers({ id: 'noted' }, options), { wrapper });
  const macroActions = [{ type: 'conversationState' }] as never[];
  const story = { text: 'Refunded.', medias: [] };
  act(() => result.current.answers.onNoteAdd({ story, macroId: 'm', macroActions }));
  expect(executeActions).not.toHaveBeenCalled();
  answer('EntityApiService.createStory', { id: 'n', entity: 'noted' });
  expect(executeActions).toHaveBeenCalledWith('noted', macroActions, 'm');
});
