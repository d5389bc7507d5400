import type { SsoLoginRequest } from '@/api/userServices';
import { EmailForm, type EmailFormProps } from './EmailForm';
import { SSOLoginCta } from './labels';

interface Props extends EmailFormProps {
  defaultValues?: Partial<SsoLoginRequest>;
  onSubmit?: (request: SsoLoginRequest) => void;
}

export const SSOLoginForm = ({ defaultValues, onSubmit, ...rest }: Props) => (
  <EmailForm
    {...rest}
    firstMail={defaultValues?.mail}
    submitLabel={<SSOLoginCta />}
    onSubmit={(mail) => onSubmit?.({ mail })}
  />
);
