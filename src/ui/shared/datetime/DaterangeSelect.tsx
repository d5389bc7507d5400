import { useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '../deepMemo';
import { SelectBase } from '../selectList/SelectBase';
import { DatePicker, type DatePickerProps } from './DatePicker';

export interface DateRange {
  startDate: Date;
  endDate: Date;
}

interface Props {
  value?: DateRange;
  onChange?: (range: DateRange) => void;
  disabled?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  datepickerOptions?: Partial<DatePickerProps>;
}

export const DaterangeSelect = deepMemo(
  ({ value, onChange, disabled, containerStyle, datepickerOptions }: Props) => {
    const intl = useIntl();
    const [isOpen, setIsOpen] = useState(false);
    const [pending, setPending] = useState<Partial<DateRange>>(value ?? {});
    const confirm = ({ startDate, endDate }: Partial<DateRange>) => {
      if (!startDate || !endDate || !onChange) return;
      onChange({ startDate, endDate });
      setIsOpen(false);
    };
    const picker = {
      ...datepickerOptions,
      mode: 'range',
      locale: intl.locale,
      visible: isOpen,
      startDate: pending.startDate,
      endDate: pending.endDate,
      saveLabelDisabled: !pending.startDate || !pending.endDate,
      onChange: setPending,
      onConfirm: confirm,
      onDismiss: () => setIsOpen(false),
    } as unknown as DatePickerProps;
    return (
      <View style={containerStyle}>
        <SelectBase
          value={
            value
              ? intl.formatDateTimeRange(value.startDate, value.endDate)
              : intl.formatMessage({ id: 'datetime.daterange.label' })
          }
          disabled={disabled}
          onPress={() => setIsOpen(true)}
        />
        <DatePicker {...picker} />
      </View>
    );
  },
);
