import { useIntl } from '@/i18n/useIntl';
import type { ReplyBox } from '@/shared/records/conversation';
import { deepMemo } from '@/ui/shared/deepMemo';
import { RecipientsSheet } from './RecipientsSheet';

interface Props {
  prependContacts: NonNullable<ReplyBox['prependContacts']>;
  /** Ids, in the order in which they were chosen. */
  value?: readonly string[];
  /** The next tick can come before this one is drawn: each starts from what the list has become. */
  onChange: (change: (value: readonly string[]) => string[]) => void;
  disabled?: boolean;
}

/** Picks the contacts who are mentioned at the start of the reply. */
export const PrependContactsSelect = deepMemo(
  ({ prependContacts, value = [], onChange, disabled }: Props) => {
    const { formatMessage } = useIntl();
    const first = prependContacts.find(({ id }) => id === value[0]);
    return (
      <RecipientsSheet
        label={formatMessage(
          { id: 'engage.conversationDetail.replyBox.prependContacts' },
          { count: value.length, name: first?.name ?? '' },
        )}
        recipients={prependContacts.map(({ id, name }) => ({ id, name, isChecked: value.includes(id) }))}
        onToggle={({ id, isChecked }) =>
          onChange((now) => (isChecked ? now.filter((chosen) => chosen !== id) : [...now, id]))
        }
        disabled={disabled}
      />
    );
  },
);
