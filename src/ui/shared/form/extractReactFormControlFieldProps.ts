import type { ControllerRenderProps, FieldPath, FieldValues } from 'react-hook-form';

/** What a kit field takes from a bound field of a form. */
export const extractReactFormControlFieldProps = <
  Values extends FieldValues,
  Name extends FieldPath<Values>,
>({
  value,
  onChange,
  onBlur,
  name,
  disabled,
  ref,
}: ControllerRenderProps<Values, Name>) => ({ value, onChange, onBlur, name, disabled, formRef: ref });

export { extractReactFormControlFieldProps as extractFormControlFieldProps };
