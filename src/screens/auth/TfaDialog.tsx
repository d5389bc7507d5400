import { useRef, useState } from 'react';
import { getApiErrorTitle } from '@/api/http/ApiError';
import { useIntl } from '@/i18n/useIntl';
import { useActions, useAppStore } from '@/store/core/hooks';
import { apiRace } from '@/store/core/operators';
import { userActions } from '@/store/workspace/user/actions';
import { Button } from '@/ui/shared/Button';
import { Dialog } from '@/ui/shared/Dialog';
import { PaperTextInput } from '@/ui/shared/PaperTextInput';
import { Portal } from '@/ui/shared/Portal';
import { useSnackbarV2 } from '@/ui/shared/useSnackbar';

interface Props {
  visible: boolean;
  onTFACompleted: () => void;
  logout: () => void;
}

const CODE_LENGTH = 6;

/** Asks a signed-in member for the second factor that the service still wants. */
export const TfaDialog = ({ visible, onTFACompleted, logout }: Props) => {
  const { formatMessage } = useIntl();
  const store = useAppStore();
  const action$ = useActions();
  const [snackbar, showError] = useSnackbarV2();
  const [isBusy, setBusy] = useState(false);
  const code = useRef('');

  const submit = () => {
    const digits = code.current.replace(/\D/g, '');
    if (isBusy || digits.length !== CODE_LENGTH) return;
    setBusy(true);
    const { tfaVerify, tfaVerifySuccess, tfaVerifyFail } = userActions;
    apiRace(store, action$, tfaVerify({ code: digits }), tfaVerifySuccess, tfaVerifyFail).subscribe(
      (answer) => {
        setBusy(false);
        if (answer.type === tfaVerifySuccess.type) onTFACompleted();
        else showError(getApiErrorTitle(answer.payload as never) ?? false);
      },
    );
  };

  return (
    <Portal>
      <Dialog visible={visible} dismissable={false}>
        <Dialog.Title>{formatMessage({ id: 'tfaDialog.title' })}</Dialog.Title>
        <Dialog.Content>
          <PaperTextInput
            mode="outlined"
            accessibilityLabel={formatMessage({ id: 'tfaDialog.title' })}
            keyboardType="number-pad"
            autoComplete="one-time-code"
            onChangeText={(text) => {
              code.current = text;
            }}
            onSubmitEditing={submit}
            disabled={isBusy}
          />
        </Dialog.Content>
        <Dialog.Actions>
          <Button onPress={logout}>{formatMessage({ id: 'tfaDialog.logout' })}</Button>
          <Button mode="contained" onPress={submit} loading={isBusy} disabled={isBusy}>
            {formatMessage({ id: 'submit' })}
          </Button>
        </Dialog.Actions>
      </Dialog>
      {snackbar}
    </Portal>
  );
};
