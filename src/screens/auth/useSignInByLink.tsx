import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useEffect, useEffectEvent, useState } from 'react';
import { catchError, map, type Observable, of, retry, switchMap, throwError, timeout, timer } from 'rxjs';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { type ApiError, isRefusal, isTfaRequiredError } from '@/api/http/ApiError';
import { UserLoginApiService } from '@/api/userServices';
import { useAuth } from '@/core/auth/AuthProvider';
import { isSendableToken } from '@/core/auth/isSendableToken';
import { useIntl } from '@/i18n/useIntl';
import type { User } from '@/shared/records/user';
import type { useRequest } from '@/ui/shared/form/useRequest';
import type { LoginRouteParams, UserLoginStackParamList } from '../routes';
import { OtherAccountDialog } from './components/OtherAccountDialog';
import { SPENT_LINK } from './loginLink';
import { writerOfUnsentTexts$ } from './unsentTexts';

interface Page {
  route: { params?: LoginRouteParams };
  navigation: NativeStackNavigationProp<UserLoginStackParamList, 'Login'>;
}

const LONGEST_WAIT_MS = 15_000;
const PAUSE_MS = 500;

/**
 * Signs in with what a link has brought: the values of an e-mailed link, or a token. Anybody can send a link to an account
 * of their own. So the member is asked first when that would cost unsent texts, and until they agree nothing is kept.
 */
export const useSignInByLink = (
  { route, navigation }: Page,
  { send, showError }: Pick<ReturnType<typeof useRequest>, 'send' | 'showError'>,
) => {
  const { formatMessage } = useIntl();
  const { login, isAuthenticated } = useAuth();
  const loginApi = useApiService(UserLoginApiService);
  const [question, setQuestion] = useState<{ token: string; account: User }>();

  /** Whose account it is, when their sign-in would cost another member's texts. Undefined when that cannot be told. */
  const findStranger = (token: string): Observable<User | null | undefined> =>
    writerOfUnsentTexts$.pipe(
      switchMap((writer) => {
        if (writer === undefined) return of(null);
        return loginApi.whoIs(token).pipe(
          map((account) => (account.id === writer ? null : account.id ? account : undefined)),
          // An e-mailed link is used up by now: one lost answer is no reason to ask for another mail.
          retry({
            count: 2,
            delay: (error: ApiError) => (isRefusal(error) ? throwError(() => error) : timer(PAUSE_MS)),
          }),
          timeout(LONGEST_WAIT_MS),
          catchError((error: ApiError) => (error.error ? throwError(() => error) : of(undefined))),
        );
      }),
    );

  const signIn = useEffectEvent(({ tokenId, isFromSso, user, expires, hash, isMobile }: LoginRouteParams) => {
    if (isAuthenticated()) return;
    setQuestion(undefined);
    const token$ = tokenId
      ? of(tokenId)
      : loginApi
          .magicLinkLoginMobile({ expires, hash, isMobile, user })
          .pipe(map((answer) => (answer.login && answer.tokenId) || undefined));
    const arrival$ = token$.pipe(
      switchMap((token) => {
        if (!token || isFromSso || !isSendableToken(token)) return of({ token, stranger: null });
        return findStranger(token).pipe(map((stranger) => ({ token, stranger })));
      }),
    );
    send(
      arrival$,
      ({ token, stranger }) => {
        if (!token) return;
        if (!isSendableToken(token)) showError(formatMessage({ id: 'login.linkUnusable' }));
        else if (stranger === null) login(token);
        else if (stranger) setQuestion({ token, account: stranger });
        else showError(formatMessage({ id: 'error.default' }));
      },
      {
        onFail: (error) => {
          if (!isTfaRequiredError(error)) return false;
          navigation.navigate('TfaLogin', { tokenId: error.error.tokenId, isByLink: !isFromSso });
          return true;
        },
        // Only now, so that a member whose network failed can open the same link again.
        onEnd: () => navigation.setParams(SPENT_LINK),
        isUrgent: true,
      },
    );
  });

  const { tokenId, user, expires, hash, isMobile, isFromSso } = route.params ?? {};
  // A link works once: it is sent again only when one of its values is another.
  useEffect(() => {
    if (tokenId || user) signIn({ tokenId, user, expires, hash, isMobile, isFromSso });
  }, [expires, hash, isFromSso, isMobile, tokenId, user]);

  return (
    question && (
      <OtherAccountDialog
        // A question of its own for each link: the one before is gone at once, and takes no late tap.
        key={question.token}
        account={question.account}
        onCancel={() => setQuestion(undefined)}
        onAgree={() => login(question.token)}
      />
    )
  );
};
