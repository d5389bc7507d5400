import type { RefCallBack } from 'react-hook-form';

/** What a block of the composer takes from the field of the form that it edits. */
export interface ComposeFieldProps<Value, Changed = Value> {
  value?: Value | null;
  /** Receives the whole value after each change. */
  onChange: (value: Changed) => void;
  onBlur?: () => void;
  name?: string;
  disabled?: boolean;
  /** Lets the form put the focus here. */
  formRef?: RefCallBack;
}
