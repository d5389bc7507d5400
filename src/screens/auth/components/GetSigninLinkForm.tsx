import type { SigninLinkRequest } from '@/api/userServices';
import { EmailForm, type EmailFormProps } from './EmailForm';
import { GetSignInLink } from './labels';

interface Props extends EmailFormProps {
  defaultValues?: Partial<SigninLinkRequest>;
  onSubmit?: (request: SigninLinkRequest) => void;
}

export const GetSigninLinkForm = ({ defaultValues, onSubmit, ...rest }: Props) => (
  <EmailForm
    {...rest}
    firstMail={defaultValues?.email}
    submitLabel={<GetSignInLink />}
    onSubmit={(email) => onSubmit?.({ email })}
  />
);
