import { deepMemo } from '@/ui/shared/deepMemo';
import { Text, type TextProps } from '@/ui/shared/Text';

interface Props extends Omit<TextProps, 'children'> {
  count?: number;
}

/** A number of conversations that always fits its badge. */
export const ConversationCount = deepMemo(({ count = 0, ...rest }: Props) => (
  <Text {...rest}>{count > 999 ? '999+' : count}</Text>
));
