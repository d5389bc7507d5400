import { useIntl } from '@/i18n/useIntl';
import type { ReplyBox } from '@/shared/records/conversation';
import { deepMemo } from '@/ui/shared/deepMemo';
import { RecipientsSheet } from './RecipientsSheet';

interface Props {
  mentionedTwitterUsers: NonNullable<ReplyBox['mentionedTwitterUsers']>;
  /** The ids of those who are left out. */
  value?: readonly string[];
  /** The next tick can come before this one is drawn: each starts from what the list has become. */
  onChange: (change: (value: readonly string[]) => string[]) => void;
  disabled?: boolean;
}

/** Leaves users out who were mentioned in the conversation. */
export const ExcludeUsersSelect = deepMemo(
  ({ mentionedTwitterUsers, value = [], onChange, disabled }: Props) => {
    const { formatMessage } = useIntl();
    const included = mentionedTwitterUsers.filter(({ id, canExclude }) => !canExclude || !value.includes(id));
    const named = included.find(({ canExclude }) => !canExclude) ?? included[0];
    return (
      <RecipientsSheet
        label={formatMessage(
          { id: 'engage.conversationDetail.replyBox.excludingUsers' },
          { name: named?.name ?? '', count: Math.max(0, included.length - 1) },
        )}
        recipients={mentionedTwitterUsers.map((user) => ({
          id: user.id,
          name: user.name,
          description: `@${user.username ?? ''}`,
          isChecked: included.includes(user),
          isFixed: !user.canExclude,
        }))}
        onToggle={({ id, isChecked }) =>
          onChange((now) => (isChecked ? [...now, id] : now.filter((excluded) => excluded !== id)))
        }
        disabled={disabled}
      />
    );
  },
);
