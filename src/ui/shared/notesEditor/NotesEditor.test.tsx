import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { useState } from 'react';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import { PaperProviderWrapper } from '../theme/PaperProviderWrapper';
import { NotesEditor } from './NotesEditor';

const Page = ({ send }: { send: () => void }) => {
  const [isSending, setSending] = useState(false);
  const submit = () => {
    send();
    setSending(true);
  };
  return <NotesEditor value={{ story: { text: 'Call back' } }} loading={isSending} onSubmit={submit} />;
};

it('hands a note over once, however quickly the button is tapped again', async () => {
  const send = jest.fn();
  render(
    <TranslateMessageProvider locale="en">
      <PaperProviderWrapper dark={false}>
        <Page send={send} />
      </PaperProviderWrapper>
    </TranslateMessageProvider>,
  );
  const button = await screen.findByLabelText('Send now');
  // Both taps come before the page is drawn again.
  await act(async () => {
    fireEvent.press(button);
    fireEvent.press(button);
  });
  await waitFor(() => expect(send).toHaveBeenCalled());
  expect(send).toHaveBeenCalledTimes(1);
});
