import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { defer, type Observable, Subject } from 'rxjs';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import { useRequest } from '../form/useRequest';
import { PaperProviderWrapper } from '../theme/PaperProviderWrapper';
import { NotesEditor } from './NotesEditor';

const Page = ({ note$ }: { note$: Observable<unknown> }) => {
  const { isBusy, send } = useRequest();
  return (
    <NotesEditor value={{ story: { text: 'Call back' } }} loading={isBusy} onSubmit={() => send(note$)} />
  );
};

const show = (page: ReactNode) =>
  render(
    <TranslateMessageProvider locale="en">
      <PaperProviderWrapper dark={false}>{page}</PaperProviderWrapper>
    </TranslateMessageProvider>,
  );

it('opens where no draft is stored', async () => {
  show(<NotesEditor value={null} />);
  await screen.findByLabelText('Send now');
});

it('hands a note over once, however quickly the button is tapped again', async () => {
  const send = jest.fn(() => new Subject());
  show(<Page note$={defer(send)} />);
  const button = await screen.findByLabelText('Send now');
  // Both taps come before the page is drawn again.
  await act(async () => {
    fireEvent.press(button);
    fireEvent.press(button);
  });
  await waitFor(() => expect(send).toHaveBeenCalled());
  expect(send).toHaveBeenCalledTimes(1);
});
