import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '../deepMemo';
import { Button, type ButtonProps } from './Button';

export const SubmitButton = deepMemo(({ children, ...rest }: ButtonProps) => {
  const intl = useIntl();
  return <Button {...rest}>{children || intl.formatMessage({ id: 'submit' })}</Button>;
});
