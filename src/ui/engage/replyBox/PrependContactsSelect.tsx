import { useIntl } from '@/i18n/useIntl';
import type { ReplyBox } from '@/shared/records/conversation';
import { deepMemo } from '@/ui/shared/deepMemo';
import { RecipientsSheet } from './RecipientsSheet';

interface Props {
  prependContacts: NonNullable<ReplyBox['prependContacts']>;
  /** Ids, in the order in which they were chosen. */
  value?: readonly string[];
  onChange: (value: string[]) => void;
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
          onChange(isChecked ? value.filter((chosen) => chosen !== id) : [...value, id])
        }
        disabled={disabled}
      />
    );
  },
);
