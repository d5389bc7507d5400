import { useEffect } from 'react';
import { Controller, useForm } from 'react-hook-form';
import { StyleSheet } from 'react-native';
import { FormattedMessage } from '@/i18n/FormattedMessage';
import { useIntl } from '@/i18n/useIntl';
import type { Contact } from '@/shared/records/contact';
import { presentFields } from '@/shared/utils/presentFields';
import { toMailAddress } from '@/shared/utils/toMailAddress';
import { SubmitButton } from '@/ui/shared/buttons/SubmitButton';
import { deepMemo } from '@/ui/shared/deepMemo';
import { ScreenWrapper } from '@/ui/shared/page/ScreenWrapper';
import { EmailField } from '@/ui/shared/textInput/EmailField';
import { TextInput } from '@/ui/shared/textInput/TextInput';

export type ContactFormValue = Pick<Contact, 'name' | 'email' | 'phone'>;

interface Props {
  /** Read once: what is being typed outlives every later change of the record. */
  contact: ContactFormValue;
  /** What the member had changed earlier, and not saved. */
  unsaved?: Partial<ContactFormValue>;
  onSubmit: (value: ContactFormValue) => void;
  /** What was submitted is on its way. */
  loading?: boolean;
  /** Called with the whole value after every letter. */
  onChange?: (value: ContactFormValue) => void;
  /** Tells whether anything differs from what the form began with. */
  onDirtyChange?: (isDirty: boolean) => void;
}

const FIELDS = ['name', 'email', 'phone'] as const;
const NAME_ERRORS = { required: <FormattedMessage id="input.validations.required" /> };
const NAME_RULES = { validate: { required: (name?: string | null) => Boolean(name?.trim()) } };

export const ManageContactDetailForm = deepMemo(
  ({
    contact: { name, email, phone },
    unsaved,
    onSubmit,
    loading = false,
    onChange,
    onDirtyChange,
  }: Props) => {
    const { formatMessage } = useIntl();
    const { control, formState, getValues, handleSubmit, setFocus, setValue, watch } =
      useForm<ContactFormValue>({
        defaultValues: presentFields({ name, email, phone }),
      });
    const { errors, isDirty } = formState;
    useEffect(() => onDirtyChange?.(isDirty), [isDirty, onDirtyChange]);
    useEffect(() => {
      const writing = watch(() => onChange?.(getValues()));
      return () => writing.unsubscribe();
    }, [getValues, onChange, watch]);
    useEffect(() => {
      for (const field of FIELDS) {
        if (unsaved?.[field] !== undefined) setValue(field, unsaved[field], { shouldDirty: true });
      }
    }, [setValue, unsaved]);

    const submit = handleSubmit((value) => onSubmit({ ...value, email: toMailAddress(value.email) }));
    const textsOf = (inputType: keyof ContactFormValue) => ({
      label: formatMessage({ id: 'engage.contactDetail.detailForm.inputLabel' }, { inputType }),
      placeholder: formatMessage({ id: 'engage.contactDetail.detailForm.inputPlaceholder' }, { inputType }),
    });
    return (
      <ScreenWrapper contentContainerStyle={styles.form}>
        <Controller
          control={control}
          name="name"
          rules={NAME_RULES}
          render={({ field, fieldState }) => (
            <TextInput
              {...textsOf('name')}
              mode="outlined"
              value={field.value}
              inputRef={field.ref}
              onBlur={field.onBlur}
              onChangeText={field.onChange}
              disabled={loading}
              autoCapitalize="words"
              returnKeyType="next"
              submitBehavior="submit"
              onSubmitEditing={() => setFocus('email')}
              fieldError={fieldState.error}
              fieldErrorMessages={NAME_ERRORS}
            />
          )}
        />
        <EmailField
          {...textsOf('email')}
          control={control}
          name="email"
          disabled={loading}
          // The address is the customer's: the member's own is no help.
          autoComplete="off"
          textContentType="none"
          submitBehavior="submit"
          onSubmitEditing={() => setFocus('phone')}
        />
        <Controller
          control={control}
          name="phone"
          render={({ field }) => (
            <TextInput
              {...textsOf('phone')}
              mode="outlined"
              value={field.value}
              inputRef={field.ref}
              onBlur={field.onBlur}
              onChangeText={field.onChange}
              disabled={loading}
              keyboardType="number-pad"
              returnKeyType="next"
              onSubmitEditing={submit}
            />
          )}
        />
        <SubmitButton
          mode="contained"
          loading={loading}
          disabled={loading || Object.keys(errors).length > 0}
          onPress={submit}
        >
          {formatMessage({ id: 'done' })}
        </SubmitButton>
      </ScreenWrapper>
    );
  },
);

const styles = StyleSheet.create({ form: { padding: 16 } });
