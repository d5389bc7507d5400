import type { ReactNode } from 'react';
import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '../deepMemo';
import { usePinnedRoom } from '../feedback/SnackbarHost';
import { expectSecondTap } from '../secondTap';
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
  const goBack = () => {
    // A page that takes no second tap asks before this one counts as the first.
    onBackPress();
    expectSecondTap('corner');
  };
  return (
    <Appbar.Header elevated style={{ paddingBottom: usePinnedRoom() }}>
      <Appbar.BackAction
        accessibilityLabel={intl.formatMessage({ id: 'navigateToPrevious' })}
        onPress={goBack}
      />
      <Appbar.Content title={title} />
      {children}
    </Appbar.Header>
  );
});
