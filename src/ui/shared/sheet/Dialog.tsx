import { createContext, type ReactNode, useContext, useId } from 'react';
import {
  KeyboardAvoidingView,
  type StyleProp,
  StyleSheet,
  View,
  type ViewProps,
  type ViewStyle,
} from 'react-native';
import { Modal, Dialog as PaperDialog } from 'react-native-paper';
import { useIntl } from '@/i18n/useIntl';
import { useBackButton } from '@/platform/backButton';
import { useMovingPage, whenSeen } from '../aimedPress';
import { Text, type TextProps } from '../Text';
import { useTheme } from '../theme/useTheme';
import { DialogFrame } from './DialogFrame';
import { useSheetAccessibility } from './SheetStack';

interface Props {
  visible: boolean;
  /** False: a tap outside does nothing. */
  dismissable?: boolean;
  onDismiss?: () => void;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

const TitleIdContext = createContext<string | undefined>(undefined);

const DialogRoot = ({ visible, dismissable = true, onDismiss, style, children }: Props) => {
  const { colors, roundness } = useTheme();
  const intl = useIntl();
  const titleId = useId();
  useMovingPage(visible);
  // Also when it cannot be dismissed: the page behind a dialog must not go back.
  useBackButton(visible, () => {
    if (dismissable) onDismiss?.();
  });
  const look = { backgroundColor: colors.elevation.level3, borderRadius: roundness * 7 };
  return (
    // The keyboard would lie on the buttons below a field, and an iPhone's keyboard for digits cannot be closed.
    <KeyboardAvoidingView behavior="padding" style={styles.screen}>
      <View
        // Without a view of its own, an open dialog would take the keyboard from its field whenever another one comes or
        // goes. A hidden dialog leaves no view above the page.
        collapsable={!visible}
        importantForAccessibility={useSheetAccessibility(visible)}
        style={styles.room}
      >
        <Modal
          visible={visible}
          dismissable={dismissable}
          dismissableBackButton={false}
          onDismiss={whenSeen(onDismiss)}
          overlayAccessibilityLabel={intl.formatMessage({ id: 'kit.close' })}
          contentContainerStyle={[styles.dialog, look, style]}
        >
          <DialogFrame aria-labelledby={titleId} style={styles.content}>
            <TitleIdContext.Provider value={titleId}>{children}</TitleIdContext.Provider>
          </DialogFrame>
        </Modal>
      </View>
    </KeyboardAvoidingView>
  );
};

export const DialogTitle = ({ style, ...rest }: TextProps) => (
  <Text
    variant="headlineSmall"
    accessibilityRole="header"
    {...rest}
    nativeID={useContext(TitleIdContext)}
    style={[styles.title, style]}
  />
);

/** The answers to a dialog. The toolkit's own row would take the room around their labels. */
const DialogActions = ({ style, ...rest }: ViewProps) => <View {...rest} style={[styles.actions, style]} />;

/** A modal dialog; callers place it in a `Portal`. */
export const Dialog = Object.assign(DialogRoot, {
  Title: DialogTitle,
  Content: PaperDialog.Content,
  Actions: DialogActions,
});

export const Paragraph = (props: TextProps) => <Text variant="bodyMedium" {...props} />;

const styles = StyleSheet.create({
  // Beside the dialog they take no touch.
  screen: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' },
  room: { flex: 1, pointerEvents: 'box-none' },
  // The vertical margin leaves room for the shadow, which Android cuts off.
  dialog: { marginHorizontal: 26, marginVertical: 44 },
  content: { paddingTop: 24 },
  title: { marginHorizontal: 24, marginBottom: 16 },
  actions: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    gap: 8,
    paddingHorizontal: 24,
    paddingBottom: 24,
  },
});
