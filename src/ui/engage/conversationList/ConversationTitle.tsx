import { deepMemo } from '@/ui/shared/deepMemo';
import { Text, type TextProps } from '@/ui/shared/Text';

interface Props extends Omit<TextProps, 'children'> {
  label: string;
}

/** What a conversation is about, such as the subject of the post below which it stands. */
export const ConversationTitle = deepMemo(({ label, ...rest }: Props) => (
  <Text variant="bodySmall" numberOfLines={1} {...rest}>
    {label}
  </Text>
));
