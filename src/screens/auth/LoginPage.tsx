import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useCallback, useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { finalize, type Observable } from 'rxjs';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { type ApiError, getApiErrorTitle } from '@/api/http/ApiError';
import { type LoginResponse, UserLoginApiService } from '@/api/userServices';
import { useAuth } from '@/core/auth/AuthProvider';
import { useConfig } from '@/core/config/useConfig';
import { useIntl } from '@/i18n/useIntl';
import { Button } from '@/ui/shared/Button';
import { PaperTextInput } from '@/ui/shared/PaperTextInput';
import { ScreenWrapper } from '@/ui/shared/ScreenWrapper';
import { Text } from '@/ui/shared/Text';
import { useSnackbarV2 } from '@/ui/shared/useSnackbar';
import type { UserLoginStackParamList } from '../routes';

export const LoginPage = ({ route }: NativeStackScreenProps<UserLoginStackParamList, 'Login'>) => {
  const { APP_NAME } = useConfig();
  const { formatMessage } = useIntl();
  const { login, isAuthenticated } = useAuth();
  const loginApi = useApiService(UserLoginApiService);
  const [snackbar, showError] = useSnackbarV2();
  const [isBusy, setBusy] = useState(false);
  const values = useRef({ mail: route.params?.mail ?? '', pass: '' });

  const signIn = useCallback(
    (request: Observable<LoginResponse>) => {
      setBusy(true);
      return request.pipe(finalize(() => setBusy(false))).subscribe({
        next: ({ tokenId }) => tokenId && login(tokenId),
        error: (error: ApiError) => showError(getApiErrorTitle(error) ?? false),
      });
    },
    [login, showError],
  );

  const { tokenId, user, expires, hash, isMobile } = route.params ?? {};
  useEffect(() => {
    if (tokenId && !isAuthenticated()) login(tokenId);
  }, [isAuthenticated, login, tokenId]);
  useEffect(() => {
    if (!user || isAuthenticated()) return;
    const signingIn = signIn(loginApi.magicLinkLoginMobile({ expires, hash, isMobile, user }));
    return () => signingIn.unsubscribe();
  }, [expires, hash, isAuthenticated, isMobile, loginApi, signIn, user]);

  const submit = () => {
    if (!isBusy && values.current.mail && values.current.pass) signIn(loginApi.loginMobile(values.current));
  };

  return (
    <ScreenWrapper contentContainerStyle={styles.page} snackbar={snackbar}>
      <Text variant="headlineMedium" style={styles.title}>
        {APP_NAME}
      </Text>
      <PaperTextInput
        mode="outlined"
        label={formatMessage({ id: 'input.mail.label' })}
        value={values.current.mail}
        onChangeText={(mail) => {
          values.current.mail = mail;
        }}
        autoCapitalize="none"
        autoComplete="email"
        keyboardType="email-address"
        disabled={isBusy}
      />
      <PaperTextInput
        mode="outlined"
        label={formatMessage({ id: 'input.password.label' })}
        onChangeText={(pass) => {
          values.current.pass = pass;
        }}
        onSubmitEditing={submit}
        secureTextEntry
        disabled={isBusy}
      />
      <Button mode="contained" onPress={submit} loading={isBusy} disabled={isBusy}>
        {formatMessage({ id: 'login.cta' })}
      </Button>
    </ScreenWrapper>
  );
};

const styles = StyleSheet.create({
  page: { flexGrow: 1, justifyContent: 'center', padding: 24, gap: 16 },
  title: { textAlign: 'center' },
});
