import { useCallback, useRef, useState } from 'react';
import { useIntl } from '@/i18n/useIntl';
import type { Sentiment } from '@/shared/constants/EntityConstants';
import type { Conversation } from '@/shared/records/conversation';
import type { Member } from '@/shared/records/member';
import type { UserGroup } from '@/shared/records/userGroup';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Appbar } from '@/ui/shared/page/Appbar';
import { SelectBottomSheet } from '@/ui/shared/selectList/SelectBottomSheet';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { SentimentAction } from '../SentimentAction';
import { AiSummaryAction, type SummaryProps } from './AiSummaryAction';
import { AssignAction } from './AssignAction';
import { CopyConversationUrlAction } from './CopyConversationUrlAction';
import { DateTimePicker } from './DateTimePicker';
import { type InboxItem, MoveToInboxAction } from './MoveToInboxAction';
import { PriorityAction } from './PriorityAction';
import { SnoozeAction } from './SnoozeAction';

export interface ConversationActionsProps extends SummaryProps {
  conversation: Conversation;
  users: readonly Member[];
  userGroups: readonly UserGroup[];
  inboxes: readonly InboxItem[];
  /** Who may not moderate gets no such row. */
  onSnooze?: (snoozedUntil: string) => void;
  onPriorityChange?: (isPriority: boolean) => void;
  /** Null takes the assignee away. */
  onAssigned: (assigneeId: string | null) => void;
  onMoveToInboxes: (inboxId: string) => void;
  onSentimentChange: (sentiment: Sentiment) => void;
  onCopyCoversationUrl: (url: string) => void;
}

const ACTIONS = ['snooze', 'assign', 'inbox', 'sentiment', 'summary', 'priority', 'copyUrl'] as const;
type ActionKey = (typeof ACTIONS)[number];

interface RowProps extends ConversationActionsProps {
  action: ActionKey;
  dismiss: () => void;
  onPresentDateTimePicker: () => void;
}

const ActionRow = ({ action, dismiss, onPresentDateTimePicker, ...props }: RowProps) => {
  const { conversation, onSnooze, onPriorityChange } = props;
  const closing =
    <Args extends unknown[]>(report: (...args: Args) => void) =>
    (...args: Args) => {
      report(...args);
      dismiss();
    };
  switch (action) {
    case 'snooze':
      return (
        onSnooze && (
          <SnoozeAction
            onSnooze={closing(onSnooze)}
            onPresentDateTimePicker={closing(onPresentDateTimePicker)}
          />
        )
      );
    case 'assign':
      return (
        <AssignAction
          assignedTo={conversation.assignedTo}
          users={props.users}
          groups={props.userGroups}
          value={conversation.assignedTo?.id}
          onChange={closing((id?: string) => props.onAssigned(id ?? null))}
        />
      );
    case 'inbox':
      return (
        <MoveToInboxAction
          inboxes={props.inboxes}
          selectedInbox={conversation.engageInboxId}
          onMoveToInboxes={closing(props.onMoveToInboxes)}
        />
      );
    case 'sentiment':
      return (
        <SentimentAction
          sentiment={conversation.sentiment}
          onSentimentChange={closing(props.onSentimentChange)}
        />
      );
    case 'summary':
      return (
        <AiSummaryAction
          summary={props.summary}
          summaryError={props.summaryError}
          isSummaryLoading={props.isSummaryLoading}
          onSummaryGenerate={props.onSummaryGenerate}
          onCopyText={closing(props.onCopyText)}
        />
      );
    case 'priority':
      return (
        onPriorityChange && (
          <PriorityAction priority={!!conversation.isPriority} onPriorityChange={closing(onPriorityChange)} />
        )
      );
    case 'copyUrl':
      return (
        <CopyConversationUrlAction
          conversation={conversation}
          onCopyCoversationUrl={closing(props.onCopyCoversationUrl)}
        />
      );
  }
};

/** The button at the end of the header, and the sheet with all that can be done about the conversation. */
export const ConversationActions = deepMemo((props: ConversationActionsProps) => {
  const { onSnooze, onPriorityChange } = props;
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  const [isPickerVisible, setIsPickerVisible] = useState(false);
  const hidePicker = useCallback(() => setIsPickerVisible(false), []);

  // An iPhone drops a dialog that opens while a sheet is still closing.
  const isPickerWanted = useRef(false);
  const wantPicker = useCallback(() => {
    isPickerWanted.current = true;
  }, []);
  const showWantedPicker = useCallback(() => {
    setIsPickerVisible(isPickerWanted.current);
    isPickerWanted.current = false;
  }, []);

  const items = ACTIONS.filter(
    (action) => (action !== 'snooze' || onSnooze) && (action !== 'priority' || onPriorityChange),
  );
  return (
    <>
      <SelectBottomSheet<ActionKey>
        mode="custom"
        base={({ onPress }) => (
          <Appbar.Action
            animated={false}
            icon="more-vert"
            iconColor={colors.onSurfaceVariant}
            accessibilityLabel={formatMessage({
              id: 'engage.conversationDetail.overflowMenuAccessibilityLabel',
            })}
            onPress={onPress}
          />
        )}
        bottomSheetTitle={formatMessage({ id: 'engage.conversationDetail.actions.title' })}
        bottomSheetProps={{ onDismiss: showWantedPicker }}
        items={items}
        renderItem={({ item, dismiss, key }) => (
          <ActionRow
            {...props}
            key={key}
            action={item}
            dismiss={dismiss}
            onPresentDateTimePicker={wantPicker}
          />
        )}
      />
      <DateTimePicker
        visible={isPickerVisible}
        onCustomSnooze={(snoozedUntil) => {
          hidePicker();
          onSnooze?.(snoozedUntil);
        }}
        onDismiss={hidePicker}
      />
    </>
  );
});
