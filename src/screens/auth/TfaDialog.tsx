import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { TfaVerifyRequest } from '@/api/userServices';
import { FormattedMessage } from '@/i18n/FormattedMessage';
import { useStoreRequest } from '@/store/core/hooks';
import { userActions } from '@/store/workspace/user/actions';
import { Button } from '@/ui/shared/buttons/Button';
import { deepMemo } from '@/ui/shared/deepMemo';
import { useRequest } from '@/ui/shared/form/useRequest';
import { Dialog } from '@/ui/shared/sheet/Dialog';
import { Portal } from '@/ui/shared/sheet/Portal';
import { TfaLoginForm } from './components/TfaLoginForm';

interface Props {
  visible: boolean;
  onTFACompleted: () => void;
  logout: () => void;
}

/** Asks a signed-in member for the second factor that the service still wants. */
export const TfaDialog = deepMemo(({ visible, onTFACompleted, logout }: Props) => {
  const request = useStoreRequest();
  const { isBusy, send } = useRequest({ isQuietWhenUnanswered: true });
  const [refusals, setRefusals] = useState(0);

  const verify = (code: TfaVerifyRequest) =>
    send(request(userActions.tfaVerify, code), onTFACompleted, {
      onFail: () => {
        // A refused code gives way to empty boxes, into which the next one can be typed or pasted.
        setRefusals((count) => count + 1);
        return false;
      },
    });

  return (
    <Portal>
      <Dialog visible={visible} dismissable={false}>
        <Dialog.Title>
          <FormattedMessage id="tfaDialog.title" />
        </Dialog.Title>
        <Dialog.Content>
          <View style={styles.content}>
            <TfaLoginForm key={refusals} loading={isBusy} onSubmit={verify} />
            <Button mode="text" onPress={logout}>
              <FormattedMessage id="tfaDialog.logout" />
            </Button>
          </View>
        </Dialog.Content>
      </Dialog>
    </Portal>
  );
});

const styles = StyleSheet.create({ content: { gap: 8 } });
