import type { ReactNode } from 'react';
import { useIntl } from '@/i18n/useIntl';
import type { PageIcon as PageIconRecord } from '@/shared/records/pageIcon';
import { deepMemo } from '../deepMemo';
import type { IconSlotProps } from '../icon/IconSlot';
import { PageIcon } from '../icon/PageIcon';
import { TlWebIcon } from '../icon/TlWebIcon';
import { Appbar } from './Appbar';

interface Props {
  toggleDrawer?: () => void;
  title?: ReactNode;
  icon?: PageIconRecord;
  color?: string;
  children?: ReactNode;
}

const doNothing = () => {};
const renderMenuIcon = (props: IconSlotProps) => (
  <TlWebIcon {...props} name="hamburger" allowFontScaling={false} />
);

/** The header of a screen that has a drawer. */
export const DrawerAppbar = deepMemo(({ toggleDrawer = doNothing, title, icon, children }: Props) => {
  const intl = useIntl();
  return (
    <Appbar.Header elevated>
      <Appbar.Action
        icon={renderMenuIcon}
        accessibilityLabel={intl.formatMessage({ id: 'kit.openMenu' })}
        onPress={toggleDrawer}
      />
      <PageIcon icon={icon} />
      <Appbar.Content title={title} />
      {children}
    </Appbar.Header>
  );
});
