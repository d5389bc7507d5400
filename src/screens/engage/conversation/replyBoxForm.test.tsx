import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { ReplyBoxForm } from '@/ui/engage/replyBox/ReplyBoxForm';
import { touch } from '@/ui/shared/testing/touch';
import { createScreenWorkspace } from '../../testing/createScreenWorkspace';

jest.mock('@/ui/shared/sheet/BottomSheet');
jest.mock('@/api/http/ApiContainerProvider', () => ({ useApiService: () => ({}) }));

it('a host that keeps no drafts sends what was just typed, to whom was ticked, and empties the form', () => {
  const form = createRef<{ replySuccess(isSent: boolean): void }>();
  const onSubmit = jest.fn();
  render(
    <ReplyBoxForm
      ref={form}
      spaceId="s"
      replyBox={{
        replyAs: [{ id: 'page', name: 'Tea house', network: 'facebook' }],
        prependContacts: ['Ann', 'Ben'].map((name) => ({ id: name, name })),
      }}
      socialNetwork="facebook"
      macros={[]}
      participants={[]}
      loading={false}
      onChange={() => {}}
      onSubmit={onSubmit}
      onAddNote={() => {}}
      onTypingReply={() => {}}
    />,
    { wrapper: createScreenWorkspace().wrapper },
  );
  const field = () => screen.getByPlaceholderText('Type your message here');
  fireEvent.press(screen.getByText('Select users to mention'));
  touch();
  // The second tick comes before the first one is drawn.
  act(() => {
    for (const name of ['Ben', 'Ann']) fireEvent.press(screen.getByText(name));
  });
  fireEvent.changeText(field(), 'Hi');
  fireEvent.press(screen.getByLabelText('Send now'));
  expect(onSubmit).toHaveBeenCalledWith(
    expect.objectContaining({ text: 'Hi', channelId: 'page', prependContacts: ['Ben', 'Ann'] }),
  );
  act(() => form.current?.replySuccess(false));
  expect(field()).toHaveDisplayValue('Hi');
  act(() => form.current?.replySuccess(true));
  expect(field()).toHaveDisplayValue('');
  screen.getByText('Select users to mention');
});
