import type { ComponentProps } from 'react';
import { DatePickerModal } from 'react-native-paper-dates';
import { deepMemo } from '../deepMemo';
import './pickerTexts';

export type DatePickerProps = ComponentProps<typeof DatePickerModal>;

/** The modal picker for one day or a range of days. */
export const DatePicker = deepMemo((props: DatePickerProps) => <DatePickerModal {...props} />);
