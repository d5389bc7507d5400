import type { ReactNode } from 'react';
import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '../deepMemo';
import { Appbar } from './Appbar';

interface Props {
  title?: ReactNode;
  onBackPress?: () => void;
  /** Trailing actions and custom titles. */
  children?: ReactNode;
}

const doNothing = () => {};

/** The header of every detail page. */
export const PageAppbar = deepMemo(({ title, onBackPress = doNothing, children }: Props) => {
  const intl = useIntl();
  return (
    <Appbar.Header elevated>
      <Appbar.BackAction
        accessibilityLabel={intl.formatMessage({ id: 'navigateToPrevious' })}
        onPress={onBackPress}
      />
      <Appbar.Content title={title} />
      {children}
    </Appbar.Header>
  );
});
