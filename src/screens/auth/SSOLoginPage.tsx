import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useEffect, useRef } from 'react';
import { defer, Subscription } from 'rxjs';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { UserLoginApiService } from '@/api/userServices';
import { useConfig } from '@/core/config/useConfig';
import { useLogger } from '@/core/logger/logger';
import { useIntl } from '@/i18n/useIntl';
import { authBrowser } from '@/platform/authBrowser';
import { isSecureUrl } from '@/shared/utils/isSecureUrl';
import { useRequest } from '@/ui/shared/form/useRequest';
import type { UserLoginStackParamList } from '../routes';
import { BackToLoginButton } from './components/BackToLoginButton';
import { Header } from './components/Header';
import { LoginPageWrapper } from './components/LoginPageWrapper';
import { SSOLoginForm } from './components/SSOLoginForm';
import { isLinkedMail, readSsoReturn } from './loginLink';
import { ownSignIn } from './ownSignIn';
import { useCarriedMail } from './useCarriedMail';

/** Leads the member to the sign-in page of their own organization. */
export const SSOLoginPage = (page: NativeStackScreenProps<UserLoginStackParamList, 'SSOLogin'>) => {
  const { LINK_URI_SCHEME } = useConfig();
  const { formatMessage } = useIntl();
  const logger = useLogger();
  const loginApi = useApiService(UserLoginApiService);
  const { firstMail, onEmailChange, backToLogin } = useCarriedMail(page);
  const { isBusy, send, showError } = useRequest({ isQuietWhenUnanswered: true });

  // Some browsers never tell that they were closed: their sign-ins end with the page.
  const browsing = useRef<Subscription>(undefined);
  useEffect(() => {
    const signIns = new Subscription();
    browsing.current = signIns;
    return () => signIns.unsubscribe();
  }, []);

  const openSignIn = async (ssoUrl: string, isByLink: boolean) => {
    if (!isSecureUrl(ssoUrl)) {
      logger.error('The single sign-on address is not secure');
      showError(formatMessage({ id: 'error.default' }));
      return;
    }
    try {
      if (!(await authBrowser.isAvailable())) {
        page.navigation.navigate('SSOLoginWebview', { uri: ssoUrl, isByLink: isByLink || undefined });
        return;
      }
      const returnUrl = `${LINK_URI_SCHEME}://`;
      const { type, url } = await authBrowser.open(ssoUrl, returnUrl);
      if (type === 'success' && url?.startsWith(returnUrl)) {
        page.navigation.navigate('Login', readSsoReturn(url, isByLink), { pop: true, merge: true });
      } else logger.error('The sign-in browser was dismissed', type);
    } catch (error) {
      // The text of the failure can quote the address, and with it a token.
      logger.error('Error opening SSO URL', (error as Error).name);
    }
  };

  return (
    <LoginPageWrapper
      header={
        <Header
          title={formatMessage({ id: 'login.ssoLogin.title' })}
          description={formatMessage({ id: 'login.ssoLogin.description' })}
        />
      }
      form={
        <SSOLoginForm
          defaultValues={{ mail: firstMail }}
          disabled={isBusy}
          loading={isBusy}
          onEmailChange={onEmailChange}
          onSubmit={(request) =>
            send(ownSignIn(loginApi.ssoLogin(request)), ({ ssoUrl }) => {
              const signIn$ = defer(() => openSignIn(ssoUrl, isLinkedMail(request.mail)));
              browsing.current?.add(ownSignIn(signIn$).subscribe());
            })
          }
        />
      }
      buttons={<BackToLoginButton disabled={isBusy} onPress={backToLogin} />}
    />
  );
};
