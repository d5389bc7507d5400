import type { ComponentProps } from 'react';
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

/** Fills a page that waits for its record. */
export const ActivityIndicatorPage = () => (
  <View style={[styles.page, { backgroundColor: useTheme().colors.background }]}>
    <ActivityIndicator size="large" />
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
