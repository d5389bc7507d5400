import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { drafts } from '@/core/drafts/drafts';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import { PaperProviderWrapper } from '@/ui/shared/theme/PaperProviderWrapper';
import { DeleteMessageBottomSheet } from './DeleteMessageBottomSheet';

jest.mock('@/ui/shared/sheet/BottomSheet');

it('why a message has to go is still there after its sheet was closed, and goes along', async () => {
  drafts.enter('mio');
  drafts.open();
  const onMessageDelete = jest.fn();
  const open = () => {
    render(
      <TranslateMessageProvider locale="en">
        <PaperProviderWrapper dark={false}>
          <DeleteMessageBottomSheet
            messageId="m"
            canDelete
            isHipaaCompliant
            onMessageDelete={onMessageDelete}
          />
        </PaperProviderWrapper>
      </TranslateMessageProvider>,
    );
    fireEvent.press(screen.getAllByText('Delete')[0]);
  };
  open();
  fireEvent.press(screen.getByText(/^Also delete/));
  fireEvent.changeText(screen.getByPlaceholderText('Enter more details'), 'Names an illness');
  screen.unmount();
  open();
  await act(async () => fireEvent.press(screen.getAllByText('Delete').at(-1)!));
  expect(onMessageDelete).toHaveBeenCalledWith({
    isPurgeRequest: true,
    reasonCode: 'pii',
    reasonNote: 'Names an illness',
  });
});
