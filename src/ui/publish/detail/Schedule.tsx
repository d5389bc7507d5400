import { StyleSheet } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { PublishPost } from '@/shared/records/publishPost';
import { isElsewhere, isTimezone } from '@/shared/utils/dateTexts';
import { getPostScheduleDate } from '@/shared/utils/posts/postSchedule';
import { useAppSelector } from '@/store/core/hooks';
import { userSelectors } from '@/store/workspace/user/slice';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Text } from '@/ui/shared/Text';

/** When the post goes out, or went out, by the clock of the member's profile. */
export const Schedule = deepMemo(({ value }: { value: PublishPost }) => {
  const { formatMessage, formatDate, formatTime, formatTimeToParts } = useIntl();
  const ownZone = useAppSelector(userSelectors.timezone);
  const { timeFormat } = useAppSelector(userSelectors.selectUserDateTimeFormat);
  const date = getPostScheduleDate(value);
  if (!date || Number.isNaN(Date.parse(date))) return null;

  const timeZone = isTimezone(ownZone) ? ownZone : undefined;
  const hourCycle = Number(timeFormat) === 24 ? 'h23' : 'h12';
  // The calendar and the composer go by the device's clock: without its zone, another time would look like a mistake.
  const zone =
    isElsewhere(timeZone, date) &&
    formatTimeToParts(date, { timeZone, timeZoneName: 'short' }).find(({ type }) => type === 'timeZoneName');
  return (
    <Text style={styles.line}>
      <Text>{formatMessage({ id: 'publish.postDetail.scheduleAt' })}</Text>{' '}
      <Text>{`${formatDate(date, { timeZone })} ${formatTime(date, { hourCycle, timeZone })}`}</Text>
      {zone && ` ${zone.value}`}
    </Text>
  );
});

const styles = StyleSheet.create({ line: { paddingVertical: 4 } });
