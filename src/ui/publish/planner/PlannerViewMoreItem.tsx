import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { createPageIconWebIcon } from '@/shared/utils/pageIcon';
import { deepMemo } from '@/ui/shared/deepMemo';
import { PageIcon } from '@/ui/shared/icon/PageIcon';
import { Text } from '@/ui/shared/Text';
import { Touchable, type TouchableProps } from '@/ui/shared/Touchable';

const NEXT = createPageIconWebIcon('navigate-next');

/** Leads to those posts of a day that the calendar does not show. */
export const PlannerViewMoreItem = deepMemo(
  ({ count, style, ...rest }: TouchableProps & { count: number }) => {
    const { formatMessage } = useIntl();
    return (
      <Touchable {...rest} style={[styles.row, style]}>
        <Text variant="labelLarge" selectable={false}>
          {formatMessage({ id: 'plannerCalendar.viewMore' }, { count })}
        </Text>
        <View style={styles.count}>
          <Text variant="labelLarge" selectable={false}>
            {count}
          </Text>
          <PageIcon icon={NEXT} size={20} />
        </View>
      </Touchable>
    );
  },
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 44,
    paddingHorizontal: 16,
  },
  count: { flexDirection: 'row', alignItems: 'center', gap: 4 },
});
