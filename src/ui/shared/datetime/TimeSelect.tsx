import { useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '../deepMemo';
import { SelectBase } from '../selectList/SelectBase';
import { formatTimeOfDay, type TimeOfDay } from './pointInTime';
import { TimePicker, type TimePickerProps } from './TimePicker';

interface Props {
  value?: Partial<TimeOfDay>;
  onChange?: (time: TimeOfDay) => void;
  disabled?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  timePickerOptions?: Partial<TimePickerProps>;
  label?: string;
  /** Stands behind the time. */
  zone?: string;
}

export const TimeSelect = deepMemo(
  ({ value, onChange, disabled = false, containerStyle, timePickerOptions, label, zone }: Props) => {
    const intl = useIntl();
    const [isOpen, setIsOpen] = useState(false);
    return (
      <View style={containerStyle}>
        <SelectBase
          label={label ?? intl.formatMessage({ id: 'datetime.timeSelect.label' })}
          value={[formatTimeOfDay(value, intl.locale), zone].filter(Boolean).join(' ')}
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
