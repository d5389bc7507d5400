import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useEffect, useEffectEvent } from 'react';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { type ApiError, isTfaRequiredError } from '@/api/http/ApiError';
import { type LoginRequest, UserLoginApiService } from '@/api/userServices';
import { useAuth } from '@/core/auth/AuthProvider';
import { useSession } from '@/core/auth/useSession';
import { useConfig } from '@/core/config/useConfig';
import { useIntl } from '@/i18n/useIntl';
import { Button } from '@/ui/shared/buttons/Button';
import { useRequest } from '@/ui/shared/form/useRequest';
import type { UserLoginStackParamList } from '../routes';
import { Header } from './components/Header';
import { LoginForm } from './components/LoginForm';
import { LoginPageWrapper } from './components/LoginPageWrapper';
import { SSOLoginCta } from './components/labels';
import { WaitingDialog } from './components/WaitingDialog';
import { ownSignIn } from './ownSignIn';
import { useCarriedMail } from './useCarriedMail';
import { useSignInByLink } from './useSignInByLink';

type Props = NativeStackScreenProps<UserLoginStackParamList, 'Login'>;

/** Signs a member in: with a password, with the e-mailed link that opened the app, or with a link's token. */
export const LoginPage = ({ route, navigation }: Props) => {
  const { APP_NAME } = useConfig();
  const { formatMessage } = useIntl();
  const { login } = useAuth();
  const { hasSessionEnded } = useSession();
  const loginApi = useApiService(UserLoginApiService);
  const { firstMail, mail, onEmailChange } = useCarriedMail({ route, navigation });
  const { isBusy, send, showError } = useRequest({ isQuietWhenUnanswered: true });

  const tellWhy = useEffectEvent(() => showError(formatMessage({ id: 'login.sessionEnded' })));
  useEffect(() => {
    if (hasSessionEnded) tellWhy();
  }, [hasSessionEnded]);

  const askForCode = (error: ApiError) => {
    if (!isTfaRequiredError(error)) return false;
    navigation.navigate('TfaLogin', { tokenId: error.error.tokenId });
    return true;
  };

  const signIn = (request: LoginRequest) =>
    send(ownSignIn(loginApi.loginMobile(request)), ({ tokenId }) => tokenId && login(tokenId), {
      onFail: askForCode,
    });

  const question = useSignInByLink({ route, navigation }, { send, showError });

  const open = (name: 'GetSigninLink' | 'ForgotPassword' | 'SSOLogin') => () => {
    showError(false);
    // Also for this page, so that an address that comes back is seen to be another.
    navigation.setParams?.({ mail: mail.current });
    navigation.navigate(name, { mail: mail.current });
  };

  return (
    <LoginPageWrapper
      header={<Header title={APP_NAME} />}
      form={
        <LoginForm
          defaultValues={{ mail: firstMail }}
          disabled={isBusy}
          onEmailChange={onEmailChange}
          onGetSignInLink={open('GetSigninLink')}
          onForgotPassword={open('ForgotPassword')}
          onSubmit={signIn}
        />
      }
      buttons={
        <Button mode="outlined" disabled={isBusy} onPress={open('SSOLogin')}>
          <SSOLoginCta />
        </Button>
      }
      dialogs={
        <>
          <WaitingDialog visible={isBusy} title={formatMessage({ id: 'user.magicLogin.loading' })} />
          {question}
        </>
      }
    />
  );
};
