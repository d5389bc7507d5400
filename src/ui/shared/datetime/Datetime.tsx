import { useContext, useEffect, useLayoutEffect, useRef } from 'react';
import { Controller, useForm } from 'react-hook-form';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useDeviceTimezone } from '@/i18n/useDeviceTimezone';
import { useIntl } from '@/i18n/useIntl';
import { isElsewhere } from '@/shared/utils/dateTexts';
import { deepMemo } from '../deepMemo';
import { extractReactFormControlFieldProps } from '../form/extractReactFormControlFieldProps';
import { useTextScale } from '../theme/textScale';
import type { DatePickerProps } from './DatePicker';
import { DateSelect } from './DateSelect';
import { HomeZone } from './HomeZone';
import { type DateAndTime, fromDateAndTime, isSamePoint, manipulateDate, toDateAndTime } from './pointInTime';
import type { TimePickerProps } from './TimePicker';
import { TimeSelect } from './TimeSelect';

interface Props {
  /** An ISO 8601 text. */
  value?: string | null;
  /** Receives the new point in time after each edit; never a point that the member has only seen. */
  onChange?: (point: string) => void;
  style?: StyleProp<ViewStyle>;
  disabled?: boolean;
  datePickerOptions?: Partial<DatePickerProps>;
  timePickerOptions?: Partial<TimePickerProps>;
}

/** The name of the device's zone at that moment, where the member's own clock shows another time. */
const useZoneName = (moment: Date) => {
  const { formatTimeToParts } = useIntl();
  if (!isElsewhere(useContext(HomeZone), moment)) return undefined;
  const parts = formatTimeToParts(moment, { timeZoneName: 'short' });
  return parts.find(({ type }) => type === 'timeZoneName')?.value;
};

/** A date and a time side by side, bound to one point in time. */
export const Datetime = deepMemo(
  ({ value, onChange, style, disabled, datePickerOptions, timePickerOptions }: Props) => {
    const { control, getValues, reset, watch } = useForm<DateAndTime>({
      defaultValues: toDateAndTime(value || manipulateDate({ hours: 1 })),
    });
    const lastPoint = useRef(value);
    useEffect(() => {
      if (isSamePoint(value, lastPoint.current)) return;
      lastPoint.current = value;
      reset(toDateAndTime(value));
    }, [value, reset]);
    const timezone = useDeviceTimezone();
    // The moment stays when the phone is taken to another zone, where clocks show another time for it.
    // biome-ignore lint/correctness/useExhaustiveDependencies: each zone reads it anew
    useLayoutEffect(() => reset(toDateAndTime(getValues('date'))), [getValues, reset, timezone]);
    const report = () => {
      const point = fromDateAndTime(getValues());
      lastPoint.current = point;
      // A time that the clock skips on that day is another one.
      reset(toDateAndTime(point));
      onChange?.(point);
    };
    // Half of the row, or all of it where a date would not fit into a half.
    const zone = useZoneName(watch('date'));
    const half = { flexGrow: 1, flexBasis: 0, minWidth: 52 + (zone ? 145 : 100) * useTextScale() };
    return (
      <View style={[styles.row, style]}>
        <Controller
          control={control}
          name="date"
          render={({ field }) => {
            const { value: date, onChange: setDate } = extractReactFormControlFieldProps(field);
            return (
              <DateSelect
                value={date}
                onChange={(next) => {
                  setDate(next);
                  report();
                }}
                disabled={disabled}
                containerStyle={half}
                datepickerOptions={datePickerOptions}
              />
            );
          }}
        />
        <Controller
          control={control}
          name="time"
          render={({ field }) => {
            const { value: time, onChange: setTime } = extractReactFormControlFieldProps(field);
            return (
              <TimeSelect
                value={time}
                onChange={(next) => {
                  setTime(next);
                  report();
                }}
                disabled={disabled}
                containerStyle={half}
                timePickerOptions={timePickerOptions}
                zone={zone}
              />
            );
          }}
        />
      </View>
    );
  },
);

const styles = StyleSheet.create({ row: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 } });
