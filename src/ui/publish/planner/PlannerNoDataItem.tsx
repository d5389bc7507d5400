import { StyleSheet } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';

/** Stands under a day without posts. */
export const PlannerNoDataItem = deepMemo(() => {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  return (
    <Text style={[styles.text, { color: colors.onSurfaceVariant }]}>
      {formatMessage({ id: 'plannerCalendar.noData' })}
    </Text>
  );
});

const styles = StyleSheet.create({ text: { paddingHorizontal: 16, paddingVertical: 8 } });
