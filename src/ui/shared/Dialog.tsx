import type { ComponentProps } from 'react';
import { Dialog as PaperDialog } from 'react-native-paper';
import { useBackButton } from '@/platform/backButton';
import { Text, type TextProps } from './Text';

const DialogRoot = (props: ComponentProps<typeof PaperDialog>) => {
  const { visible, dismissable = true, onDismiss } = props;
  // Also when it cannot be dismissed: the page behind a dialog must not go back.
  useBackButton(visible, () => {
    if (dismissable) onDismiss?.();
  });
  return <PaperDialog dismissableBackButton={false} {...props} />;
};

export const DialogTitle = PaperDialog.Title;

/** A modal dialog; callers place it in a `Portal`. */
export const Dialog = Object.assign(DialogRoot, {
  Title: PaperDialog.Title,
  Content: PaperDialog.Content,
  Actions: PaperDialog.Actions,
});

export const Paragraph = (props: TextProps) => <Text variant="bodyMedium" {...props} />;
