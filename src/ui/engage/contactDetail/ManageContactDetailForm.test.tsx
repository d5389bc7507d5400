import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import type { Contact } from '@/shared/records/contact';
import { PaperProviderWrapper } from '@/ui/shared/theme/PaperProviderWrapper';
import { ManageContactDetailForm } from './ManageContactDetailForm';

it('whoever saves a customer without an address reads what is missing', async () => {
  const contact = { id: 'k', name: 'Kay', email: null, phone: null } as unknown as Contact;
  render(
    <TranslateMessageProvider locale="en">
      <PaperProviderWrapper dark={false}>
        <ManageContactDetailForm contact={contact} onSubmit={() => {}} />
      </PaperProviderWrapper>
    </TranslateMessageProvider>,
  );
  await act(async () => fireEvent.press(screen.getByText('Done')));
  screen.getByText('This is a required field');
});
