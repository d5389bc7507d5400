import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '../deepMemo';
import { Text, type TextProps } from '../Text';

/** Counts the items that a shortened list leaves out. */
export const CountItemsMore = deepMemo(
  ({ value = 0, ...rest }: Omit<TextProps, 'children'> & { value?: number }) => {
    const intl = useIntl();
    return value > 0 ? (
      <Text {...rest}>{intl.formatMessage({ id: 'countItemsMore' }, { value })}</Text>
    ) : null;
  },
);
