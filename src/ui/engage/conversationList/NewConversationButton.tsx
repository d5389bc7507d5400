import { useIntl } from '@/i18n/useIntl';
import { Button, type ButtonProps } from '@/ui/shared/buttons/Button';
import { deepMemo } from '@/ui/shared/deepMemo';
import { useTheme } from '@/ui/shared/theme/useTheme';

interface Props extends Omit<ButtonProps, 'children'> {
  count: number;
}

/** Lets the conversations in that came while the member was reading. */
export const NewConversationButton = deepMemo(({ count, ...rest }: Props) => {
  const { colors } = useTheme();
  const { formatMessage } = useIntl();
  return (
    <Button
      mode="elevated"
      icon="chevron-up"
      buttonColor={colors.primary}
      textColor={colors.onPrimary}
      {...rest}
    >
      {formatMessage({ id: 'conversation.newConversations' }, { val: count })}
    </Button>
  );
});
