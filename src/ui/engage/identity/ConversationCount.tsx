import { DEFAULT_CONVERSION_COUNT_THRESHOLD } from '@/shared/utils/conversations';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Text, type TextProps } from '@/ui/shared/Text';

interface Props extends Omit<TextProps, 'children'> {
  count?: number;
}

/** A number of conversations that always fits its badge. */
export const ConversationCount = deepMemo(({ count = 0, ...rest }: Props) => (
  <Text {...rest}>
    {count > DEFAULT_CONVERSION_COUNT_THRESHOLD ? `${DEFAULT_CONVERSION_COUNT_THRESHOLD}+` : count}
  </Text>
));
