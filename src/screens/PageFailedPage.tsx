import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { Button } from '@/ui/shared/buttons/Button';
import { FaultBoundary } from '@/ui/shared/feedback/FaultBoundary';
import { ScreenWrapper } from '@/ui/shared/page/ScreenWrapper';
import { Text } from '@/ui/shared/Text';

interface Props {
  onTryAgain: () => void;
  /** Absent where there is nothing to go back to. */
  onBack?: () => void;
}

/** Stands where a page would be that cannot be drawn. */
export const PageFailedPage = ({ onTryAgain, onBack }: Props) => {
  const { formatMessage } = useIntl();
  return (
    <ScreenWrapper contentContainerStyle={styles.page}>
      <Text variant="titleLarge" style={styles.text} accessibilityRole="header">
        {formatMessage({ id: 'pageFailed.title' })}
      </Text>
      <Text style={styles.text}>{formatMessage({ id: 'pageFailed.description' })}</Text>
      <View style={styles.buttons}>
        <Button mode="contained" onPress={onTryAgain}>
          {formatMessage({ id: 'tryAgain' })}
        </Button>
        {onBack && <Button onPress={onBack}>{formatMessage({ id: 'page.back' })}</Button>}
      </View>
    </ScreenWrapper>
  );
};

interface LayoutProps {
  children: ReactElement;
  navigation: { canGoBack: () => boolean; goBack: () => void };
}

/** For a navigator's `screenLayout`: a page that fails leaves the others, and the way back to them, alone. */
export const guardPage = ({ children, navigation }: LayoutProps) => (
  <FaultBoundary
    fallback={(tryAgain) => (
      <PageFailedPage onTryAgain={tryAgain} onBack={navigation.canGoBack() ? navigation.goBack : undefined} />
    )}
  >
    {children}
  </FaultBoundary>
);

const styles = StyleSheet.create({
  page: { flexGrow: 1, justifyContent: 'center', padding: 24, gap: 16 },
  text: { textAlign: 'center' },
  buttons: { gap: 8 },
});
