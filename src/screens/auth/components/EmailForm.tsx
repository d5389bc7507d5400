import type { ReactNode } from 'react';
import { useForm } from 'react-hook-form';
import { View } from 'react-native';
import { toMailAddress } from '@/shared/utils/toMailAddress';
import { SubmitButton } from '@/ui/shared/buttons/SubmitButton';
import { EmailField } from '@/ui/shared/textInput/EmailField';

export interface EmailFormProps {
  disabled?: boolean;
  loading?: boolean;
  onEmailChange?: (mail: string) => void;
}

interface Props extends EmailFormProps {
  firstMail?: string;
  submitLabel: ReactNode;
  onSubmit: (mail: string) => void;
}

/** One address and a button: all that three of the sign-in pages ask for. */
export const EmailForm = ({
  firstMail = '',
  submitLabel,
  disabled = false,
  loading = false,
  onEmailChange,
  onSubmit,
}: Props) => {
  const { control, formState, handleSubmit } = useForm({ defaultValues: { mail: firstMail } });
  return (
    <View>
      <EmailField control={control} name="mail" disabled={disabled} onChangeText={onEmailChange} />
      <SubmitButton
        mode="contained"
        loading={loading}
        disabled={disabled || !!formState.errors.mail}
        onPress={handleSubmit(({ mail }) => onSubmit(toMailAddress(mail)))}
      >
        {submitLabel}
      </SubmitButton>
    </View>
  );
};
