import { useIntl } from '@/i18n/useIntl';
import { useSafeAreaInsets } from '@/platform/safeArea';
import { CheckboxItem } from '@/ui/shared/CheckboxItem';
import { FlatList } from '@/ui/shared/list/FlatList';
import { BottomSheetV2 } from '@/ui/shared/sheet/BottomSheetV2';
import { ReplyingToUsers } from './ReplyingToUsers';

interface Recipient {
  id: string;
  name?: string;
  description?: string;
  isChecked: boolean;
  isFixed?: boolean;
}

interface Props {
  label: string;
  recipients: readonly Recipient[];
  onToggle: (recipient: Recipient) => void;
  disabled?: boolean;
}

/** A line that sums up who is addressed; its sheet stays open while the member ticks one after the other. */
export const RecipientsSheet = ({ label, recipients, onToggle, disabled }: Props) => {
  const { formatMessage } = useIntl();
  const { bottom } = useSafeAreaInsets();
  return (
    <BottomSheetV2
      title={formatMessage({ id: 'engage.conversationDetail.replyBox.replyingTo' })}
      contentHeight={false}
      snapPoints={['90%']}
      anchor={(present) => <ReplyingToUsers label={label} onPress={disabled ? undefined : present} />}
    >
      <FlatList
        data={recipients}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => (
          <CheckboxItem
            label={item.name ?? ''}
            description={item.description}
            status={item.isChecked ? 'checked' : 'unchecked'}
            disabled={item.isFixed}
            onPress={() => onToggle(item)}
          />
        )}
        contentContainerStyle={{ paddingBottom: bottom + 8 }}
      />
    </BottomSheetV2>
  );
};
