import { useIntl } from '@/i18n/useIntl';
import type { ReplyBox } from '@/shared/records/conversation';
import { deepMemo } from '@/ui/shared/deepMemo';
import { useNewestValue } from '@/ui/shared/selectList/useNewestValue';
import { RecipientsSheet } from './RecipientsSheet';

interface Props {
  mentionedTwitterUsers: NonNullable<ReplyBox['mentionedTwitterUsers']>;
  /** The ids of those who are left out. */
  value?: string[];
  onChange: (ids: string[]) => void;
  disabled?: boolean;
}

const NOBODY: string[] = [];

/** Leaves users out who were mentioned in the conversation. */
export const ExcludeUsersSelect = deepMemo(
  ({ mentionedTwitterUsers, value = NOBODY, onChange, disabled }: Props) => {
    const { formatMessage } = useIntl();
    const change = useNewestValue(value, onChange);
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
          change((now) => (isChecked ? [...now, id] : now.filter((excluded) => excluded !== id)))
        }
        disabled={disabled}
      />
    );
  },
);
