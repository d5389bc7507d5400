import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from '@/platform/safeArea';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Logo } from '@/ui/shared/icon/Logo';
import { KeyboardRoom } from '@/ui/shared/page/KeyboardRoom';
import { ScreenWrapper } from '@/ui/shared/page/ScreenWrapper';
import { useTheme } from '@/ui/shared/theme/useTheme';

interface Props {
  header?: ReactNode;
  form?: ReactNode;
  buttons?: ReactNode;
  dialogs?: ReactNode;
  snackbars?: ReactNode;
  /** Stays below the scrolling area. */
  footer?: ReactNode;
}

/** What every page of the sign-in stack looks like. */
export const LoginPageWrapper = deepMemo(({ header, form, buttons, dialogs, snackbars, footer }: Props) => {
  const { colors } = useTheme();
  const { top, bottom, left, right } = useSafeAreaInsets();
  return (
    <View style={[styles.page, { backgroundColor: colors.background, paddingTop: top }]}>
      <KeyboardRoom>
        <ScreenWrapper
          contentContainerStyle={styles.content}
          style={footer ? styles.aboveFooter : undefined}
          snackbar={snackbars}
        >
          <View style={styles.top}>
            <Logo type="sq" style={styles.logo} />
            {header}
          </View>
          {form}
          {buttons}
          {dialogs}
        </ScreenWrapper>
      </KeyboardRoom>
      {footer && (
        <View style={{ paddingBottom: bottom, paddingLeft: left, paddingRight: right }}>{footer}</View>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  page: { flex: 1 },
  aboveFooter: { paddingBottom: 0 },
  content: {
    width: '100%',
    maxWidth: 480,
    alignSelf: 'center',
    paddingHorizontal: 24,
    paddingTop: 48,
    paddingBottom: 24,
    gap: 16,
  },
  top: { alignItems: 'center', gap: 16, paddingBottom: 16 },
  logo: { width: 64, height: 64 },
});
