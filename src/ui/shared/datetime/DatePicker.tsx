import { type ComponentProps, useContext, useEffect, useState } from 'react';
import { DatePickerModal } from 'react-native-paper-dates';
import { useIntl } from '@/i18n/useIntl';
import { useMovingPage, whenSeen } from '../aimedPress';
import { WeekStart } from '../calendar/WeekStart';
import { deepMemo } from '../deepMemo';
import './pickerTexts';

export type DatePickerProps = ComponentProps<typeof DatePickerModal>;

/** The modal picker for one day or a range of days. */
export const DatePicker = deepMemo((props: DatePickerProps) => {
  const { formatMessage } = useIntl();
  const defaults = {
    fieldLabel: formatMessage({ id: 'datetime.dateSelect.label' }),
    startLabel: formatMessage({ id: 'kit.rangeStart' }),
    endLabel: formatMessage({ id: 'kit.rangeEnd' }),
    headerSeparator: '–',
    startWeekOnMonday: useContext(WeekStart) === 1,
    // A chosen day is its beginning. The toolkit's end of the day would leave 59.999 seconds in a time set on it.
    dateMode: 'start',
  };
  const { mode, saveLabelDisabled, visible } = props;
  useMovingPage(visible);
  const answers = {
    onChange: whenSeen(props.onChange as (chosen: object) => void),
    onConfirm: whenSeen(props.onConfirm as (chosen: object) => void),
    onDismiss: whenSeen(props.onDismiss),
  };
  // What stands in its field is no day yet, or none that can be chosen. Saving would bring the one before.
  const [isTyping, setIsTyping] = useState(false);
  useEffect(() => {
    // The next opening begins with the day that it is given.
    if (!visible) setIsTyping(false);
  }, [visible]);
  const typing = mode === 'single' && {
    saveLabelDisabled: saveLabelDisabled || isTyping,
    onChange: (chosen: { date?: Date }) => {
      setIsTyping(!chosen.date);
      if (chosen.date) answers.onChange({ date: chosen.date });
    },
  };
  return <DatePickerModal {...({ ...defaults, ...props, ...answers, ...typing } as DatePickerProps)} />;
});
