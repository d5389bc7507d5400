import { useLatestReturn } from '@/core/hooks/useLatestReturn';
import { useIntl } from '@/i18n/useIntl';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import { getConversationSnoozeOptions, type SnoozeOption } from '@/shared/utils/conversations';
import { deepMemo } from '@/ui/shared/deepMemo';
import { SelectBottomSheet } from '@/ui/shared/selectList/SelectBottomSheet';

interface Props {
  /** Receives the end of the snooze, as an ISO 8601 time. */
  onSnooze: (snoozedUntil: string) => void;
  /** The member wants to name a day and time of their own. */
  onPresentDateTimePicker: () => void;
}

type Choice = SnoozeOption | { option: 'custom' };

const { DATE_FORMAT_DEFAULT, TIME_FORMAT_DEFAULT, TIME_FORMAT_MAP } = CommonConstants;

const describe = (choice: Choice) =>
  choice.option === 'custom'
    ? undefined
    : choice.date.format(choice.showTimeOnly ? TIME_FORMAT_MAP[TIME_FORMAT_DEFAULT] : DATE_FORMAT_DEFAULT);

/** Puts the conversation out of sight until it is due. */
export const SnoozeAction = deepMemo(({ onSnooze, onPresentDateTimePicker }: Props) => {
  const { formatMessage } = useIntl();
  // Where the list was left open, "Tomorrow" would be today.
  useLatestReturn();
  return (
    <SelectBottomSheet<Choice>
      mode="checkedList"
      base={formatMessage({ id: 'engage.conversationDetail.actions.snooze.listLabel' })}
      baseLeft="snooze"
      baseRight="navigate-next"
      bottomSheetTitle={formatMessage({ id: 'engage.conversationDetail.actions.snooze.action' })}
      bottomSheetScrollable
      items={[...getConversationSnoozeOptions(), { option: 'custom' }]}
      itemKeyExtractor={({ option }) => option}
      renderItemLabel={({ option }) =>
        formatMessage({ id: 'engage.conversationDetail.actions.snooze.options' }, { option })
      }
      itemDescription={describe}
      onItemPress={(choice) =>
        choice.option === 'custom' ? onPresentDateTimePicker() : onSnooze(choice.date.toISOString())
      }
    />
  );
});
