import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import type { Contact } from '@/shared/records/contact';
import { PaperProviderWrapper } from '@/ui/shared/theme/PaperProviderWrapper';
import { ManageContactDetailForm } from './ManageContactDetailForm';

const page = (contact: object, onSubmit = jest.fn()) => (
  <TranslateMessageProvider locale="en">
    <PaperProviderWrapper dark={false}>
      <ManageContactDetailForm contact={contact as Contact} onSubmit={onSubmit} />
    </PaperProviderWrapper>
  </TranslateMessageProvider>
);

it('whoever saves a customer without an address reads what is missing', async () => {
  render(page({ id: 'k', name: 'Kay', email: null, phone: null }));
  await act(async () => fireEvent.press(screen.getByText('Done')));
  screen.getByText('This is a required field');
});

it('takes an address as it is copied from a Japanese page', async () => {
  const onSubmit = jest.fn();
  render(page({ name: '星野', email: '', phone: '' }, onSubmit));
  fireEvent.changeText(screen.getByLabelText('Email'), 'info＠hoshino.example　');
  await act(async () => fireEvent.press(screen.getByText('Done')));
  expect(onSubmit).toHaveBeenCalledWith({ name: '星野', email: 'info@hoshino.example', phone: '' });
});
