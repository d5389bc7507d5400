import { useCallback, useRef, useSyncExternalStore } from 'react';
import { useIsFocused } from '@/core/hooks/page';
import type { ComposeFormValue } from '@/shared/records/composeValue';
import type { ComposePageField, ComposePageFieldValue, ComposePageForm } from './ComposePageForm';
import { useComposePageForm } from './ComposePageProvider';

const isFormField = (field: ComposePageField) => field.startsWith('composeForm') && field !== 'composeFormSn';

/** One part of this form, for reading. */
export const useFormValue = <Field extends ComposePageField>(
  form: ComposePageForm,
  field: Field,
): ComposePageFieldValue<Field> => {
  const isShown = useIsFocused();
  const watch = useCallback(
    (onChange: () => void) => {
      const watching = (isShown ? form.drawn$ : form.rested$).subscribe(onChange);
      return () => watching.unsubscribe();
    },
    [form, isShown],
  );
  return useSyncExternalStore(watch, () => form.get(field));
};

/** One part of what is composed, for reading. */
export const useComposeValue = <Field extends ComposePageField>(field: Field) =>
  useFormValue(useComposePageForm(), field);

/** The field props of a block that edits this part. */
export const useComposeField = <Field extends ComposePageField>(field: Field) => {
  const form = useComposePageForm();
  const value = useComposeValue(field);
  const shown = useRef(value);
  shown.current = value;
  const onChange = useCallback(
    (changed: ComposePageFieldValue<Field>) => {
      const before = shown.current;
      shown.current = changed;
      if (isFormField(field)) {
        form.merge(
          field as 'composeFormGlobal',
          (before ?? {}) as ComposeFormValue,
          changed as ComposeFormValue,
        );
      } else {
        form.set(field, changed);
      }
    },
    [field, form],
  );
  return { name: field, value, onChange };
};
