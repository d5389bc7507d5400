import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { UserLoginApiService } from '@/api/userServices';
import { useIntl } from '@/i18n/useIntl';
import { useSnackbar } from '@/ui/shared/feedback/useSnackbar';
import { useRequest } from '@/ui/shared/form/useRequest';
import type { UserLoginStackParamList } from '../routes';
import { BackToLoginButton } from './components/BackToLoginButton';
import { GetSigninLinkForm } from './components/GetSigninLinkForm';
import { Header } from './components/Header';
import { LoginPageWrapper } from './components/LoginPageWrapper';
import { useCarriedMail } from './useCarriedMail';

/** Has a link sent to the member that signs them in once. */
export const GetSigninLinkPage = (page: NativeStackScreenProps<UserLoginStackParamList, 'GetSigninLink'>) => {
  const { formatMessage } = useIntl();
  const loginApi = useApiService(UserLoginApiService);
  const { firstMail, onEmailChange, backToLogin } = useCarriedMail(page);
  const { isBusy, send } = useRequest({ isQuietWhenUnanswered: true });
  const [, showSuccess] = useSnackbar(formatMessage({ id: 'login.getSigninLink.success' }));
  return (
    <LoginPageWrapper
      header={
        <Header
          title={formatMessage({ id: 'login.getSigninLink.title' })}
          description={formatMessage({ id: 'login.getSigninLink.description' })}
        />
      }
      form={
        <GetSigninLinkForm
          defaultValues={{ email: firstMail }}
          disabled={isBusy}
          loading={isBusy}
          onEmailChange={onEmailChange}
          onSubmit={(request) => send(loginApi.getLoginLink(request), () => showSuccess())}
        />
      }
      buttons={<BackToLoginButton disabled={isBusy} onPress={backToLogin} />}
    />
  );
};
