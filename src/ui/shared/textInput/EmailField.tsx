/*
 * Binds the e-mail input to a form through `useController`. The controller supplies the value,
 * ref, blur handler and error, and each typed text goes to the form first and then to the caller.
 */
import { type Control, type FieldPath, type FieldValues, useController } from 'react-hook-form';
import { FormattedMessage } from '@/i18n/FormattedMessage';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import { toMailAddress } from '@/shared/utils/toMailAddress';
import { EmailInput } from './EmailInput';
import type { TextInputProps } from './TextInput';

/**
 * The keys must match those under `validate`: the form reports a failed check by its key, and that
 * picks the message.
 */
const ERRORS = {
  required: <FormattedMessage id="input.validations.required" />,
  pattern: <FormattedMessage id="input.validations.pattern-mail" />,
};

// Checks what will be sent: the owner of the form applies `toMailAddress` too.
const RULES = {
  validate: {
    // Stands before `pattern`, so an empty address is reported as missing and not as malformed.
    required: (mail?: string | null) => !!toMailAddress(mail),
    pattern: (mail?: string | null) => CommonConstants.EMAIL_REGEX.test(toMailAddress(mail)),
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
  // The controlled props are set after `rest`, so a caller may change `returnKeyType` but not cut
  // the tie to the form.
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
