/*
 * An outlined text field with a translated label and the keyboard, autofill and correction
 * settings that suit an address. The caller's props come last and can replace each of these
 * defaults.
 */
import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '../deepMemo';
import { TextInput, type TextInputProps } from './TextInput';

export const EmailInput = deepMemo((props: TextInputProps) => {
  const { formatMessage } = useIntl();
  return (
    <TextInput
      mode="outlined"
      label={formatMessage({ id: 'input.mail.label' })}
      placeholder={formatMessage({ id: 'input.mail.placeholder' })}
      autoCapitalize="none"
      autoCorrect={false}
      autoComplete="email"
      textContentType="emailAddress"
      keyboardType="email-address"
      {...props}
    />
  );
});
