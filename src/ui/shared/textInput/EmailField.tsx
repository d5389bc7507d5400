import { type Control, type FieldPath, type FieldValues, useController } from 'react-hook-form';
import { FormattedMessage } from '@/i18n/FormattedMessage';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import { EmailInput } from './EmailInput';
import type { TextInputProps } from './TextInput';

const ERRORS = {
  required: <FormattedMessage id="input.validations.required" />,
  pattern: <FormattedMessage id="input.validations.pattern-mail" />,
};

// Phone keyboards leave a blank after a suggested address. Whoever sends the address trims it too.
const RULES = {
  validate: {
    required: (mail?: string | null) => !!mail?.trim(),
    pattern: (mail?: string | null) => CommonConstants.EMAIL_REGEX.test(mail?.trim() ?? ''),
  },
};

interface Props<Values extends FieldValues> extends TextInputProps {
  control: Control<Values>;
  name: FieldPath<Values>;
}

/** The e-mail address of a form, which it cannot do without. */
export const EmailField = <Values extends FieldValues>({
  control,
  name,
  onChangeText,
  ...rest
}: Props<Values>) => {
  const { field, fieldState } = useController({
    control,
    name,
    rules: RULES,
  });
  return (
    <EmailInput
      returnKeyType="next"
      {...rest}
      value={field.value}
      inputRef={field.ref}
      onBlur={field.onBlur}
      onChangeText={(mail) => {
        field.onChange(mail);
        onChangeText?.(mail);
      }}
      fieldError={fieldState.error}
      fieldErrorMessages={ERRORS}
    />
  );
};
