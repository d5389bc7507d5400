import type { ComponentProps } from 'react';
import { TimePickerModal } from 'react-native-paper-dates';
import { useIntl } from '@/i18n/useIntl';
import { useMovingPage, whenSeen } from '../aimedPress';
import { deepMemo } from '../deepMemo';
import './pickerTexts';

export type TimePickerProps = ComponentProps<typeof TimePickerModal>;

/** The modal picker for a time of day. Its own texts know English only. */
export const TimePicker = deepMemo((props: TimePickerProps) => {
  const intl = useIntl();
  useMovingPage(props.visible);
  // The build teaches it to the toolkit, which knows no such property.
  const texts = { keyboardLabel: intl.formatMessage({ id: 'kit.typeTime' }) } as object;
  return (
    <TimePickerModal
      {...texts}
      label={intl.formatMessage({ id: 'datetime.timeSelect.label' })}
      cancelLabel={intl.formatMessage({ id: 'cancel' })}
      confirmLabel={intl.formatMessage({ id: 'done' })}
      {...props}
      onConfirm={whenSeen(props.onConfirm)}
      onDismiss={whenSeen(props.onDismiss)}
    />
  );
});
