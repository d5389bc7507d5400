/*
 * Takes the sign-in form and the link form through the same steps, with one mock as the receiver
 * of both. An address of nothing but blanks must count as missing, and an address with blanks
 * around it must arrive trimmed. A password keeps its blanks, since they can belong to it.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import { PaperProviderWrapper } from '@/ui/shared/theme/PaperProviderWrapper';
import { GetSigninLinkForm } from './GetSigninLinkForm';
import { LoginForm } from './LoginForm';

const send = jest.fn();
const REQUIRED = 'This is a required field';

it.each<[string, string, () => ReactElement, object]>([
  ['the sign-in', 'Login', () => <LoginForm onSubmit={send} />, { mail: 'mio@example.com', pass: ' pass ' }],
  [
    'a sign-in link',
    'Get a sign-in link',
    () => <GetSigninLinkForm onSubmit={send} />,
    { email: 'mio@example.com' },
  ],
])(
  'the blank that a phone keyboard leaves after an address is not sent with %s',
  async (_form, button, form, sent) => {
    render(
      <TranslateMessageProvider locale="en">
        <PaperProviderWrapper dark={false}>{form()}</PaperProviderWrapper>
      </TranslateMessageProvider>,
    );
    // Of several matches the last in the tree is pressed.
    const submit = (await screen.findAllByText(button)).at(-1)!;
    fireEvent.changeText(screen.getByLabelText('Email'), '  ');
    await act(async () => fireEvent.press(submit));
    expect(screen.getAllByText(REQUIRED)).toBeTruthy();
    expect(send).not.toHaveBeenCalled();

    fireEvent.changeText(screen.getByLabelText('Email'), ' mio@example.com ');
    // The link form has no password field: queryBy answers null there, where getBy would throw.
    const password = screen.queryByLabelText('Password');
    if (password) fireEvent.changeText(password, ' pass ');
    await act(async () => {});
    fireEvent.press(submit);
    await waitFor(() => expect(send).toHaveBeenLastCalledWith(sent));
    // The next row shares this mock and begins by expecting no call.
    send.mockClear();
  },
);
