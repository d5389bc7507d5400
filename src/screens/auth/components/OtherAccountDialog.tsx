import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { User } from '@/shared/records/user';
import { Button } from '@/ui/shared/buttons/Button';
import { CancelButton } from '@/ui/shared/buttons/CancelButton';
import { Dialog, Paragraph } from '@/ui/shared/sheet/Dialog';
import { Portal } from '@/ui/shared/sheet/Portal';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';

interface Props {
  /** As the service knows it. */
  account: User;
  onCancel: () => void;
  onAgree: () => void;
}

/** Asks whether a link may sign in this account although another member's unsent texts go with that. */
export const OtherAccountDialog = ({ account, onCancel, onAgree }: Props) => {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  return (
    <Portal>
      <Dialog visible dismissable={false}>
        <Dialog.Title>{formatMessage({ id: 'login.otherAccount.title' })}</Dialog.Title>
        <Dialog.Content>
          {/* Everybody chooses their own name: the address tells who it is. */}
          <View style={styles.account}>
            {!!account.name && (
              <Text variant="titleMedium" numberOfLines={2}>
                {account.name}
              </Text>
            )}
            <Text variant="bodyMedium">{account.email ?? account.id}</Text>
          </View>
          <Paragraph>{formatMessage({ id: 'login.otherAccount.message' })}</Paragraph>
        </Dialog.Content>
        <Dialog.Actions>
          <CancelButton onPress={onCancel} />
          <Button mode="contained" buttonColor={colors.error} textColor={colors.onError} onPress={onAgree}>
            {formatMessage({ id: 'login.otherAccount.agree' })}
          </Button>
        </Dialog.Actions>
      </Dialog>
    </Portal>
  );
};

const styles = StyleSheet.create({ account: { marginBottom: 16 } });
