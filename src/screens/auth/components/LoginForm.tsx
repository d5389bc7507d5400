import { useCallback, useEffect, useEffectEvent, useMemo, useRef } from 'react';
import { Controller, useForm } from 'react-hook-form';
import { StyleSheet, View } from 'react-native';
import type { LoginRequest } from '@/api/userServices';
import { FormattedMessage } from '@/i18n/FormattedMessage';
import { toMailAddress } from '@/shared/utils/toMailAddress';
import { SubmitButton } from '@/ui/shared/buttons/SubmitButton';
import { Text } from '@/ui/shared/Text';
import { Touchable } from '@/ui/shared/Touchable';
import { EmailField } from '@/ui/shared/textInput/EmailField';
import { PasswordInput } from '@/ui/shared/textInput/PasswordInput';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { ForgotPassword, GetSignInLink, Login } from './labels';

interface Props {
  defaultValues?: Partial<LoginRequest>;
  loading?: boolean;
  disabled?: boolean;
  onEmailChange?: (mail: string) => void;
  onGetSignInLink?: () => void;
  onForgotPassword?: () => void;
  onSubmit?: (request: LoginRequest) => void;
}

const PASSWORD_ERRORS = { required: <FormattedMessage id="input.validations.required" /> };

const ignore = () => {};

export const LoginForm = ({
  defaultValues,
  loading = false,
  disabled = false,
  onEmailChange,
  onGetSignInLink,
  onForgotPassword,
  onSubmit = ignore,
}: Props) => {
  const { colors } = useTheme();
  const mail = defaultValues?.mail ?? '';
  const { control, formState, getValues, handleSubmit, setFocus, setValue, watch } = useForm<LoginRequest>({
    defaultValues: { mail, pass: defaultValues?.pass ?? '' },
  });
  const latestSubmit = useRef(onSubmit);
  latestSubmit.current = onSubmit;
  const submit = useCallback(
    () => handleSubmit(({ mail, pass }) => latestSubmit.current({ mail: toMailAddress(mail), pass }))(),
    [handleSubmit],
  );

  useEffect(() => {
    const changes = watch((values) => onEmailChange?.(values.mail ?? ''));
    return () => changes.unsubscribe();
  }, [onEmailChange, watch]);

  // Only another address is written, never an echo of what is being typed.
  const showMail = useEffectEvent(() => {
    if (getValues('mail') !== mail) setValue('mail', mail, { shouldValidate: formState.isSubmitted });
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs for each new address
  useEffect(() => showMail(), [mail]);

  const renderLink = (label: React.ReactNode, onPress?: () => void) => (
    <Touchable accessibilityRole="link" disabled={disabled} onPress={onPress ?? ignore} style={styles.link}>
      <Text variant="labelLarge" style={{ color: disabled ? colors.onSurfaceDisabled : colors.primary }}>
        {label}
      </Text>
    </Touchable>
  );

  // The form is drawn twice before anybody sees it. Its fields follow their own values.
  const fields = useMemo(
    () => (
      <>
        <EmailField
          control={control}
          name="mail"
          disabled={disabled}
          onSubmitEditing={() => setFocus('pass')}
          submitBehavior="submit"
        />
        <Controller
          control={control}
          name="pass"
          rules={{ required: true }}
          render={({ field, fieldState }) => (
            <PasswordInput
              value={field.value}
              inputRef={field.ref}
              onBlur={field.onBlur}
              onChangeText={field.onChange}
              disabled={disabled}
              autoComplete="current-password"
              textContentType="password"
              returnKeyType="go"
              onSubmitEditing={submit}
              fieldError={fieldState.error}
              fieldErrorMessages={PASSWORD_ERRORS}
            />
          )}
        />
      </>
    ),
    [control, disabled, setFocus, submit],
  );

  return (
    <View>
      {fields}
      <View style={styles.links}>
        {renderLink(<GetSignInLink />, onGetSignInLink)}
        {renderLink(<ForgotPassword />, onForgotPassword)}
      </View>
      <SubmitButton
        mode="contained"
        loading={loading}
        disabled={disabled || Object.keys(formState.errors).length > 0}
        onPress={submit}
      >
        <Login />
      </SubmitButton>
    </View>
  );
};

const styles = StyleSheet.create({
  links: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    columnGap: 8,
    paddingBottom: 16,
  },
  link: { minHeight: 44, justifyContent: 'center' },
});
