import { drafts } from '@/core/drafts/drafts';
import { useIntl } from '@/i18n/useIntl';
import { SelectBottomSheet } from '@/ui/shared/selectList/SelectBottomSheet';
import { DeleteMessageForm, type DeleteMessageProps } from './DeleteMessageForm';

/** The row that deletes a message, once the member has confirmed it. What they wrote as a reason stays until it counts. */
export const DeleteMessageBottomSheet = ({
  messageId,
  ...props
}: DeleteMessageProps & { messageId?: string }) => {
  const draft = messageId && drafts.isOpen ? drafts.of(messageId, 'deletion') : undefined;
  const title = useIntl().formatMessage({ id: 'delete' });
  return (
    <SelectBottomSheet
      mode="checkedList"
      base={title}
      baseLeft="delete"
      bottomSheetTitle={title}
      renderBottomSheet={() => <DeleteMessageForm {...props} draft={draft} />}
    />
  );
};
