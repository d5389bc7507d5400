import { useIntl } from '@/i18n/useIntl';
import { EngageConstants } from '@/shared/constants/EngageConstants';
import type { ConversationState } from '@/shared/records/conversation';
import { getConversationStateIcon } from '@/shared/utils/conversations';
import { deepMemo } from '@/ui/shared/deepMemo';
import { SelectBottomSheet } from '@/ui/shared/selectList/SelectBottomSheet';

interface Props {
  convState: ConversationState;
  /** Null while nobody knows. */
  currentInboxCount?: number | null;
  onItemSelect: (state: ConversationState) => void;
}

/** Chooses whether open, closed or snoozed conversations are listed, and tells how many there are. */
export const StateToggle = deepMemo(({ convState, currentInboxCount = 0, onItemSelect }: Props) => {
  const { formatMessage } = useIntl();
  const toLabel = (state: ConversationState) =>
    formatMessage({ id: 'conversation.state' }, { convState: state });
  return (
    <SelectBottomSheet<ConversationState>
      mode="button"
      base={
        currentInboxCount === null
          ? toLabel(convState)
          : formatMessage(
              { id: 'conversation.stateWithCount' },
              { state: toLabel(convState), count: `${currentInboxCount}` },
            )
      }
      bottomSheetTitle={formatMessage({ id: 'engage.conversationList.stateToggle.title' })}
      items={EngageConstants.CONVERSATION_STATES}
      selectedItem={convState}
      itemLeft={getConversationStateIcon}
      renderItemLabel={toLabel}
      onItemPress={onItemSelect}
    />
  );
});
