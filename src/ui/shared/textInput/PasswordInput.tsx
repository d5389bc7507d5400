/*
 * An outlined password field with an eye button that switches between hidden and readable text.
 * The caller's props come last and can replace the defaults, `rightIcon` and `secureTextEntry`
 * included.
 */
import { useState } from 'react';
import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '../deepMemo';
import { TextInput, type TextInputProps } from './TextInput';

/** Hides what is typed until the member asks to see it. */
export const PasswordInput = deepMemo((props: TextInputProps) => {
  const { formatMessage } = useIntl();
  // Lives in the component, so a newly mounted field starts hidden again.
  const [isHidden, setHidden] = useState(true);
  return (
    <TextInput
      mode="outlined"
      label={formatMessage({ id: 'input.password.label' })}
      placeholder={formatMessage({ id: 'input.password.placeholder' })}
      secureTextEntry={isHidden}
      autoCapitalize="none"
      autoCorrect={false}
      rightIcon={{
        icon: isHidden ? 'eye' : 'eye-off',
        accessibilityLabel: formatMessage({ id: 'input.password.iconLabel' }),
        onPress: () => setHidden(!isHidden),
        forceTextInputFocus: false,
      }}
      {...props}
    />
  );
});
