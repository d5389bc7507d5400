import { useIntl } from '@/i18n/useIntl';
import { Button, type ButtonProps } from './Button';
import { deepMemo } from './deepMemo';

export const CancelButton = deepMemo(({ children, ...rest }: ButtonProps) => {
  const intl = useIntl();
  return <Button {...rest}>{children || intl.formatMessage({ id: 'cancel' })}</Button>;
});
