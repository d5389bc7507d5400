import { useRef, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { dayjs } from '@/shared/utils/dayjs';
import { deepMemo } from '../deepMemo';
import { SelectBase } from '../selectList/SelectBase';
import { DatePicker, type DatePickerProps } from './DatePicker';

interface Props {
  value?: Date;
  onChange?: (date: Date) => void;
  disabled?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  datepickerOptions?: Partial<DatePickerProps>;
  label?: string;
}

export const DateSelect = deepMemo(
  ({ value, onChange, disabled = false, containerStyle, datepickerOptions, label }: Props) => {
    const intl = useIntl();
    const [isOpen, setIsOpen] = useState(false);
    const chosen = useRef<Date>(undefined);
    const choose = ({ date }: { date?: Date }) => {
      setIsOpen(false);
      // A pressed day is the choice; the picker's own confirmation can follow with the same while it closes.
      if (!date || +date === +(chosen.current ?? 0)) return;
      chosen.current = date;
      onChange?.(date);
    };
    const open = () => {
      chosen.current = undefined;
      setIsOpen(true);
    };
    const picker = {
      ...datepickerOptions,
      mode: 'single',
      locale: intl.locale,
      visible: isOpen,
      date: value,
      onChange: choose,
      onConfirm: choose,
      onDismiss: () => setIsOpen(false),
    } as DatePickerProps;
    return (
      <View style={containerStyle}>
        <SelectBase
          label={label ?? intl.formatMessage({ id: 'datetime.dateSelect.label' })}
          value={dayjs(value).locale(intl.locale).format('L')}
          disabled={disabled}
          onPress={open}
        />
        <DatePicker {...picker} />
      </View>
    );
  },
);
