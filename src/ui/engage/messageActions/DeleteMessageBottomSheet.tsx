import { useIntl } from '@/i18n/useIntl';
import { SelectBottomSheet } from '@/ui/shared/selectList/SelectBottomSheet';
import { DeleteMessageForm, type DeleteMessageProps } from './DeleteMessageForm';

/** The row that deletes a message, once the member has confirmed it. */
export const DeleteMessageBottomSheet = (props: DeleteMessageProps) => {
  const title = useIntl().formatMessage({ id: 'delete' });
  return (
    <SelectBottomSheet
      mode="checkedList"
      base={title}
      baseLeft="delete"
      bottomSheetTitle={title}
      renderBottomSheet={() => <DeleteMessageForm {...props} />}
    />
  );
};
