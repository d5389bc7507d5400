import { type ComponentProps, useDeferredValue } from 'react';
import { StyleSheet, View } from 'react-native';
import { ActivityIndicator as PaperActivityIndicator } from 'react-native-paper';
import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '../deepMemo';
import { useTheme } from '../theme/useTheme';

/** The toolkit computes the whole turn each time that it draws one, and pages draw several times while they wait. */
export const ActivityIndicator = deepMemo((props: ComponentProps<typeof PaperActivityIndicator>) => {
  const intl = useIntl();
  return (
    <PaperActivityIndicator
      accessibilityRole="progressbar"
      accessibilityLabel={intl.formatMessage({ id: 'loading' })}
      {...props}
    />
  );
});

/** Fills a page that waits for its record. What is there by then comes first: the ring would only hold it up. */
export const ActivityIndicatorPage = () => {
  const { colors } = useTheme();
  const isWaiting = useDeferredValue(true, false);
  return (
    <View style={[styles.page, { backgroundColor: colors.background }]}>
      {isWaiting && <ActivityIndicator size="large" />}
    </View>
  );
};

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
