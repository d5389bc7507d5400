import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { catchError, map, type Observable, of, switchMap, tap, throwError, timeout } from 'rxjs';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { type ApiError, isTfaRequiredError } from '@/api/http/ApiError';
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

const LONGEST_ACCOUNT_WAIT_MS = 15_000;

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
  // The service takes an e-mailed link once. Whoever opens it again because the next answer was lost still gets in.
  const redeemed = useRef<{ hash?: string; user?: string; token?: string }>({});

  /** Whose account it is, when their sign-in would cost another member's texts. Undefined when that cannot be told. */
  const findStranger = (token: string): Observable<User | null | undefined> =>
    writerOfUnsentTexts$.pipe(
      switchMap((writer) => {
        if (writer === undefined) return of(null);
        return loginApi.whoIs(token).pipe(
          map((account) => (account.id === writer ? null : account.id ? account : undefined)),
          timeout(LONGEST_ACCOUNT_WAIT_MS),
          catchError((error: ApiError) => (error.error ? throwError(() => error) : of(undefined))),
        );
      }),
    );

  const signIn = useEffectEvent(({ tokenId, isFromSso, user, expires, hash, isMobile }: LoginRouteParams) => {
    if (isAuthenticated()) return;
    setQuestion(undefined);
    const { current: last } = redeemed;
    const heldToken = tokenId ?? (last.hash === hash && last.user === user ? last.token : undefined);
    const token$ = heldToken
      ? of(heldToken)
      : loginApi.magicLinkLoginMobile({ expires, hash, isMobile, user }).pipe(
          map((answer) => (answer.login && answer.tokenId) || undefined),
          tap((token) => {
            redeemed.current = { hash, user, token };
          }),
        );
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
        onEnd: () => navigation.setParams?.(SPENT_LINK),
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
