import { useIsFocused } from '@react-navigation/native';
import { useCallback, useRef, useSyncExternalStore } from 'react';
import { Observable, switchMap, timer } from 'rxjs';
import type { ComposeFormValue } from '@/shared/records/composeValue';
import { afterDrawing } from '@/shared/utils/afterDrawing';
import type { ComposePageField, ComposePageFieldValue, ComposePageForm } from './ComposePageForm';
import { useComposePageForm } from './ComposePageProvider';

const drawn$ = new Observable<void>((subscriber) =>
  afterDrawing(() => {
    subscriber.next();
    subscriber.complete();
  }),
);

/** Tabs that nobody sees follow once the member rests: ten of them would hold back each letter. */
const HIDDEN_DELAY_MS = 400;

const isFormField = (field: ComposePageField) => field.startsWith('composeForm') && field !== 'composeFormSn';

/** One part of what is composed, for reading. */
export const useComposeValue = <Field extends ComposePageField>(
  field: Field,
  form: ComposePageForm = useComposePageForm(),
): ComposePageFieldValue<Field> => {
  const isShown = useIsFocused();
  const watch = useCallback(
    (onChange: () => void) => {
      // The form itself is up to date at once; what shows it waits for the letter that was just typed.
      const rest$ = isShown ? drawn$ : timer(HIDDEN_DELAY_MS);
      const watching = form.changed$.pipe(switchMap(() => rest$)).subscribe(() => onChange());
      return () => watching.unsubscribe();
    },
    [form, isShown],
  );
  return useSyncExternalStore(watch, () => form.get(field));
};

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
