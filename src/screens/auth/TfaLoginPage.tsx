import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useState } from 'react';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { type TfaVerifyRequest, UserLoginApiService } from '@/api/userServices';
import { useAuth } from '@/core/auth/AuthProvider';
import { useRequest } from '@/ui/shared/form/useRequest';
import type { UserLoginStackParamList } from '../routes';
import { BackToLoginButton } from './components/BackToLoginButton';
import { LoginPageWrapper } from './components/LoginPageWrapper';
import { TfaLoginForm } from './components/TfaLoginForm';

type Props = NativeStackScreenProps<UserLoginStackParamList, 'TfaLogin'>;

const BACK = { pop: true, merge: true };

/** Asks for the second factor before the member is signed in. */
export const TfaLoginPage = ({ route, navigation }: Props) => {
  const pendingToken = route.params?.tokenId ?? '';
  const { login } = useAuth();
  const loginApi = useApiService(UserLoginApiService);
  const { isBusy, send } = useRequest({ isQuietWhenUnanswered: true });
  const [refusals, setRefusals] = useState(0);

  const verify = (request: TfaVerifyRequest) =>
    send(
      loginApi.verifyTfaMobile(request, pendingToken),
      (answer) => {
        if (!answer.login) return;
        const token = answer.tokenId || pendingToken;
        // There it is asked whether the member wants this account at all.
        if (route.params?.isByLink) navigation.navigate('Login', { tokenId: token }, BACK);
        else login(token);
      },
      {
        onFail: () => {
          setRefusals((count) => count + 1);
          return false;
        },
      },
    );

  return (
    <LoginPageWrapper
      // A refused code gives way to empty boxes, into which the next one can be typed or pasted.
      form={<TfaLoginForm key={refusals} disabled={isBusy} loading={isBusy} onSubmit={verify} />}
      buttons={
        <BackToLoginButton disabled={isBusy} onPress={() => navigation.navigate('Login', undefined, BACK)} />
      }
    />
  );
};
