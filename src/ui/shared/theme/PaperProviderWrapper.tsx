import type { ComponentProps, PropsWithChildren } from 'react';
import { PaperProvider } from 'react-native-paper';
import { SnackbarHost } from '../feedback/SnackbarHost';
import { TlWebIcon } from '../icon/TlWebIcon';
import { SheetStack } from '../sheet/SheetStack';
import { useTlTheme } from './useTlTheme';

type PaperSettings = NonNullable<ComponentProps<typeof PaperProvider>['settings']>;

/** The toolkit's own icons, such as the arrows of its pickers, come from the app's icon font. */
const settings: PaperSettings = {
  icon: ({ name, color, size, testID }) => (
    <TlWebIcon name={String(name)} color={color} size={size} testID={testID} allowFontScaling={false} />
  ),
};

/** Installs the runtime theme for everything below it. */
export const PaperProviderWrapper = ({ dark, children }: PropsWithChildren<{ dark: boolean }>) => (
  // Around the place where dialogs are drawn.
  <SheetStack>
    <PaperProvider theme={useTlTheme(dark)} settings={settings}>
      <SnackbarHost>{children}</SnackbarHost>
    </PaperProvider>
  </SheetStack>
);
