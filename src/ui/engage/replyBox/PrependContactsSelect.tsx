import { useIntl } from '@/i18n/useIntl';
import type { ReplyBox } from '@/shared/records/conversation';
import { deepMemo } from '@/ui/shared/deepMemo';
import { useNewestValue } from '@/ui/shared/selectList/useNewestValue';
import { RecipientsSheet } from './RecipientsSheet';

interface Props {
  prependContacts: NonNullable<ReplyBox['prependContacts']>;
  /** Ids, in the order in which they were chosen. */
  value?: string[];
  onChange: (ids: string[]) => void;
  disabled?: boolean;
}

const NOBODY: string[] = [];

/** Picks the contacts who are mentioned at the start of the reply. */
export const PrependContactsSelect = deepMemo(
  ({ prependContacts, value = NOBODY, onChange, disabled }: Props) => {
    const { formatMessage } = useIntl();
    const change = useNewestValue(value, onChange);
    const first = prependContacts.find(({ id }) => id === value[0]);
    return (
      <RecipientsSheet
        label={formatMessage(
          { id: 'engage.conversationDetail.replyBox.prependContacts' },
          { count: value.length, name: first?.name ?? '' },
        )}
        recipients={prependContacts.map(({ id, name }) => ({ id, name, isChecked: value.includes(id) }))}
        onToggle={({ id, isChecked }) =>
          change((now) => (isChecked ? now.filter((chosen) => chosen !== id) : [...now, id]))
        }
        disabled={disabled}
      />
    );
  },
);
