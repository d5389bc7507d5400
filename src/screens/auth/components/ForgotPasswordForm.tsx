import type { PasswordResetRequest } from '@/api/userServices';
import { EmailForm, type EmailFormProps } from './EmailForm';
import { SendResetInstructions } from './labels';

interface Props extends EmailFormProps {
  defaultValues?: Partial<PasswordResetRequest>;
  onSubmit?: (request: PasswordResetRequest) => void;
}

export const ForgotPasswordForm = ({ defaultValues, onSubmit, ...rest }: Props) => (
  <EmailForm
    {...rest}
    firstMail={defaultValues?.mail}
    submitLabel={<SendResetInstructions />}
    onSubmit={(mail) => onSubmit?.({ mail })}
  />
);
