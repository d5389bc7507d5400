import type { ComponentProps } from 'react';
import { TimePickerModal } from 'react-native-paper-dates';
import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '../deepMemo';
import './pickerTexts';

export type TimePickerProps = ComponentProps<typeof TimePickerModal>;

/** The modal picker for a time of day. Its own texts know English only. */
export const TimePicker = deepMemo((props: TimePickerProps) => {
  const intl = useIntl();
  return (
    <TimePickerModal
      label={intl.formatMessage({ id: 'datetime.timeSelect.label' })}
      cancelLabel={intl.formatMessage({ id: 'cancel' })}
      confirmLabel={intl.formatMessage({ id: 'done' })}
      {...props}
    />
  );
});
