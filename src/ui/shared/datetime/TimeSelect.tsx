import { useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { dayjs } from '@/shared/utils/dayjs';
import { deepMemo } from '../deepMemo';
import { SelectBase } from '../selectList/SelectBase';
import type { TimeOfDay } from './pointInTime';
import { TimePicker, type TimePickerProps } from './TimePicker';

interface Props {
  value?: Partial<TimeOfDay>;
  onChange?: (time: TimeOfDay) => void;
  disabled?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  timePickerOptions?: Partial<TimePickerProps>;
  label?: string;
}

export const TimeSelect = deepMemo(
  ({ value, onChange, disabled = false, containerStyle, timePickerOptions, label }: Props) => {
    const intl = useIntl();
    const [isOpen, setIsOpen] = useState(false);
    const shown = dayjs()
      .minute(value?.minutes ?? 0)
      .hour(value?.hours ?? 0);
    return (
      <View style={containerStyle}>
        <SelectBase
          label={label ?? intl.formatMessage({ id: 'datetime.timeSelect.label' })}
          value={shown.locale(intl.locale).format('LT')}
          disabled={disabled}
          onPress={() => setIsOpen(true)}
        />
        <TimePicker
          {...timePickerOptions}
          visible={isOpen}
          locale={intl.locale}
          hours={value?.hours}
          minutes={value?.minutes}
          onConfirm={(time) => {
            setIsOpen(false);
            if (time) onChange?.({ hours: time.hours, minutes: time.minutes });
          }}
          onDismiss={() => setIsOpen(false)}
        />
      </View>
    );
  },
);
