import { type ComponentProps, type ReactNode, useCallback, useMemo, useState } from 'react';
import { View } from 'react-native';
import { Menu as PaperMenu } from 'react-native-paper';
import { useIntl } from '@/i18n/useIntl';
import { useAimedPress, useMovingPage, whenSeen } from './aimedPress';
import { useSheetAccessibility } from './sheet/SheetStack';

type Props = Omit<
  ComponentProps<typeof PaperMenu>,
  'anchor' | 'children' | 'visible' | 'onDismiss' | 'theme'
> & {
  anchor: (openMenu: () => void) => ReactNode;
  children: (closeMenu: () => void) => ReactNode;
};

const MenuRoot = ({ anchor, children, ...rest }: Props) => {
  const intl = useIntl();
  const [visible, setVisible] = useState(false);
  const [hasOpened, setHasOpened] = useState(false);
  const openMenu = useCallback(() => {
    setVisible(true);
    setHasOpened(true);
  }, []);
  const closeMenu = useCallback(() => setVisible(false), []);
  const dismiss = useMemo(() => whenSeen(closeMenu), [closeMenu]);
  useMovingPage(visible);
  // It lies above all sheets, so nothing ever hides the menu itself.
  useSheetAccessibility(visible);
  // In a browser the toolkit's menu takes the focus as soon as it is there, also while it is closed.
  if (!hasOpened) return <View>{anchor(openMenu)}</View>;
  return (
    <PaperMenu
      overlayAccessibilityLabel={intl.formatMessage({ id: 'kit.close' })}
      {...rest}
      visible={visible}
      onDismiss={dismiss}
      anchor={anchor(openMenu)}
    >
      {children(closeMenu)}
    </PaperMenu>
  );
};

/** Comes to lie where the finger has just been that opened the menu. */
const MenuItem = ({ onPress, ...rest }: ComponentProps<typeof PaperMenu.Item>) => {
  const [, press] = useAimedPress(onPress);
  return <PaperMenu.Item {...rest} onPress={press} />;
};

/** A drop-down menu at its anchor. It closes when an item calls `closeMenu`. */
export const Menu = Object.assign(MenuRoot, { Item: MenuItem });
