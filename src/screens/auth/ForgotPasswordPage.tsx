import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { UserLoginApiService } from '@/api/userServices';
import { useIntl } from '@/i18n/useIntl';
import { useSnackbar } from '@/ui/shared/feedback/useSnackbar';
import { useRequest } from '@/ui/shared/form/useRequest';
import type { UserLoginStackParamList } from '../routes';
import { BackToLoginButton } from './components/BackToLoginButton';
import { ForgotPasswordForm } from './components/ForgotPasswordForm';
import { Header } from './components/Header';
import { LoginPageWrapper } from './components/LoginPageWrapper';
import { useCarriedMail } from './useCarriedMail';

/** Has instructions for a new password sent to the member. */
export const ForgotPasswordPage = (
  page: NativeStackScreenProps<UserLoginStackParamList, 'ForgotPassword'>,
) => {
  const { formatMessage } = useIntl();
  const loginApi = useApiService(UserLoginApiService);
  const { firstMail, onEmailChange, backToLogin } = useCarriedMail(page);
  const { isBusy, send } = useRequest({ isQuietWhenUnanswered: true });
  const [, showSuccess] = useSnackbar(formatMessage({ id: 'login.forgotPassword.success' }));
  return (
    <LoginPageWrapper
      header={
        <Header
          title={formatMessage({ id: 'login.forgotPassword.title' })}
          description={formatMessage({ id: 'login.forgotPassword.placeholder' })}
        />
      }
      form={
        <ForgotPasswordForm
          defaultValues={{ mail: firstMail }}
          disabled={isBusy}
          loading={isBusy}
          onEmailChange={onEmailChange}
          onSubmit={(request) => send(loginApi.resetPassword(request), () => showSuccess())}
        />
      }
      buttons={<BackToLoginButton disabled={isBusy} onPress={backToLogin} />}
    />
  );
};
