import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useLatestReturn } from '@/core/hooks/useLatestReturn';
import { useIntl } from '@/i18n/useIntl';
import { type ConfigType, dayjs } from '@/shared/utils/dayjs';
import { serviceNow } from '@/shared/utils/serviceClock';
import {
  TIME_AGO_NEXT_TICK_CONFIG_DEFAULTS,
  type TimeAgoTickConfig,
  timeAgoNextTick,
} from '@/shared/utils/timeAgoNextTick';
import { deepMemo } from '../deepMemo';
import { Text, type TextProps } from '../Text';

interface Props extends Omit<TextProps, 'children'>, TimeAgoTickConfig {
  date: ConfigType;
  /** Keeps the label up to date while it is shown. */
  live?: boolean;
  /** The clock, in milliseconds. */
  now?: () => number;
  withoutSuffix?: boolean;
}

const readClock = () => serviceNow().getTime();

/** A short age such as "3m". It wakes up only when its own text can change. */
export const TimeAgo = deepMemo(
  ({
    date,
    live = true,
    now = readClock,
    minPeriod = TIME_AGO_NEXT_TICK_CONFIG_DEFAULTS.minPeriod,
    maxPeriod = TIME_AGO_NEXT_TICK_CONFIG_DEFAULTS.maxPeriod,
    withoutSuffix = false,
    style,
    ...rest
  }: Props) => {
    const { locale } = useIntl();
    const [tick, setTick] = useState<object>();
    const returned = useLatestReturn();
    const time = dayjs(date).valueOf();
    const isReadable = !Number.isNaN(time);

    // biome-ignore lint/correctness/useExhaustiveDependencies: each tick, return and language arm a new timer
    useEffect(() => {
      if (!live || !isReadable) return;
      const timer = setTimeout(() => setTick({ at: now() }), timeAgoNextTick(time, { minPeriod, maxPeriod }));
      return () => clearTimeout(timer);
    }, [time, isReadable, live, minPeriod, maxPeriod, now, locale, returned, tick]);

    const age = isReadable
      ? dayjs(time).locale(locale).relativeTimeShort(true).from(dayjs(now()), withoutSuffix)
      : '';
    return (
      <Text {...rest} style={[styles.age, style]}>
        {age}
      </Text>
    );
  },
);

// In a browser a Japanese age would break in its middle; phones don't know the rule.
const styles = StyleSheet.create({ age: { wordBreak: 'keep-all' } as object });
