import { Controller, useForm } from 'react-hook-form';
import { StyleSheet, View } from 'react-native';
import type { TfaVerifyRequest } from '@/api/userServices';
import { SubmitButton } from '@/ui/shared/buttons/SubmitButton';
import { AUTH_INPUT_DEFAULT_CHARACTER_COUNT, AuthCodeInput } from './AuthCodeInput';

interface Props {
  disabled?: boolean;
  loading?: boolean;
  onSubmit?: (request: TfaVerifyRequest) => void;
}

const RULES = { validate: (code: string) => code.length === AUTH_INPUT_DEFAULT_CHARACTER_COUNT };

export const TfaLoginForm = ({ disabled = false, loading = false, onSubmit }: Props) => {
  const { control, formState, handleSubmit } = useForm({ defaultValues: { code: '' } });
  const submit = handleSubmit((request) => onSubmit?.(request));
  return (
    <View style={styles.form}>
      <Controller
        control={control}
        name="code"
        rules={RULES}
        render={({ field }) => (
          <AuthCodeInput
            value={field.value}
            onChange={field.onChange}
            onSubmit={() => submit()}
            disabled={disabled || loading}
          />
        )}
      />
      <SubmitButton
        mode="contained"
        loading={loading}
        disabled={disabled || !!formState.errors.code}
        onPress={submit}
      />
    </View>
  );
};

const styles = StyleSheet.create({ form: { gap: 24 } });
