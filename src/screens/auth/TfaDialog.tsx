import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { finalize, merge, type Subscription, take, takeUntil, timer } from 'rxjs';
import { getApiErrorTitle } from '@/api/http/ApiError';
import type { TfaVerifyRequest } from '@/api/userServices';
import { FormattedMessage } from '@/i18n/FormattedMessage';
import { isActionOf } from '@/store/core/actions';
import { useActions, useAppDispatch } from '@/store/core/hooks';
import { apiActionsRace } from '@/store/core/operators';
import { userActions } from '@/store/workspace/user/actions';
import { Button } from '@/ui/shared/buttons/Button';
import { deepMemo } from '@/ui/shared/deepMemo';
import { SnackbarDuration, useSnackbarV2 } from '@/ui/shared/feedback/useSnackbar';
import { Dialog } from '@/ui/shared/sheet/Dialog';
import { Portal } from '@/ui/shared/sheet/Portal';
import { TfaLoginForm } from './components/TfaLoginForm';
import { LONGEST_WAIT_MS } from './useSignInRequest';

interface Props {
  visible: boolean;
  onTFACompleted: () => void;
  logout: () => void;
}

const { tfaVerify, tfaVerifyFail, tfaVerifySuccess } = userActions;

/** Asks a signed-in member for the second factor that the service still wants. */
export const TfaDialog = deepMemo(({ visible, onTFACompleted, logout }: Props) => {
  const dispatch = useAppDispatch();
  const action$ = useActions();
  const [errorSnackbar, showError] = useSnackbarV2({ duration: SnackbarDuration.SHORT });
  const [isLoading, setLoading] = useState(false);
  const [refusals, setRefusals] = useState(0);
  const running = useRef<Subscription>(undefined);
  useEffect(() => () => running.current?.unsubscribe(), []);

  const verify = (request: TfaVerifyRequest) => {
    if (running.current && !running.current.closed) return;
    setLoading(true);
    const action = tfaVerify(request);
    const { success$, fail$ } = apiActionsRace(action$, action, tfaVerifySuccess, tfaVerifyFail);
    running.current = merge(success$, fail$)
      .pipe(
        take(1),
        takeUntil(timer(LONGEST_WAIT_MS)),
        finalize(() => setLoading(false)),
      )
      .subscribe((answer) => {
        if (!isActionOf(tfaVerifyFail, answer)) {
          onTFACompleted();
          return;
        }
        const title = getApiErrorTitle(answer.payload);
        if (!title) return;
        showError(title);
        // A refused code gives way to empty boxes, into which the next one can be typed or pasted.
        setRefusals((count) => count + 1);
      });
    dispatch(action);
  };

  return (
    <Portal>
      <Dialog visible={visible} dismissable={false}>
        <Dialog.Title>
          <FormattedMessage id="tfaDialog.title" />
        </Dialog.Title>
        <Dialog.Content>
          <View style={styles.content}>
            <TfaLoginForm key={refusals} loading={isLoading} onSubmit={verify} />
            <Button mode="text" onPress={logout}>
              <FormattedMessage id="tfaDialog.logout" />
            </Button>
          </View>
        </Dialog.Content>
      </Dialog>
      {errorSnackbar}
    </Portal>
  );
});

const styles = StyleSheet.create({ content: { gap: 8 } });
