import { FormattedMessage } from '@/i18n/FormattedMessage';
import { Dialog, Paragraph } from '@/ui/shared/sheet/Dialog';
import { Portal } from '@/ui/shared/sheet/Portal';

/** Covers the app while nothing else may be done. */
export const WaitingDialog = ({ visible, title }: { visible: boolean; title: string }) => (
  <Portal>
    <Dialog visible={visible} dismissable={false}>
      <Dialog.Title>{title}</Dialog.Title>
      <Dialog.Content>
        <Paragraph>
          <FormattedMessage id="pleaseWait" />
        </Paragraph>
      </Dialog.Content>
    </Dialog>
  </Portal>
);
