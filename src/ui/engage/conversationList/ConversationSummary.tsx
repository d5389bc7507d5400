import { deepMemo } from '@/ui/shared/deepMemo';
import { Text, type TextProps } from '@/ui/shared/Text';

interface Props extends Omit<TextProps, 'children'> {
  label: string;
}

/** The beginning of what was written last. */
export const ConversationSummary = deepMemo(({ label, ...rest }: Props) => (
  <Text variant="bodyMedium" numberOfLines={1} {...rest}>
    {label}
  </Text>
));
