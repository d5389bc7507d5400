import { useCallback, useEffect, useLayoutEffect, useRef } from 'react';
import { type DefaultValues, type FieldValues, type UseFormReturn, useForm } from 'react-hook-form';
import { isDeepEqual } from '@/shared/utils/isDeepEqual';
import { snapshotOf } from '@/shared/utils/snapshotOf';

interface Options<Outer, Inner> {
  value: Outer;
  onChange?: (value: Outer) => void;
  /** Fill the fields that the converted value lacks. */
  defaultValues?: Partial<Inner>;
  outerToInner?: (value: NonNullable<Outer>) => Partial<Inner>;
  innerToOuter?: (value: Inner) => Outer;
  /**
   * Names what `innerToOuter` goes by beside the form, if that leaves room for more than nothing. When it changes, an edited
   * form is reported anew: what was left out before is shown again, and has to be in the value again.
   */
  surroundings?: string | false | null;
}

/**
 * A form over a value that its owner holds. Every change of the form is reported, also a `reset` made by the
 * caller. The form is loaded anew only when a value comes in that differs from the last one taken or
 * reported: an echo of its own report never undoes what the member has just chosen.
 */
export const useFormControl = <Outer, Inner extends FieldValues = Outer & FieldValues>({
  value,
  onChange,
  defaultValues,
  outerToInner = (outer) => outer as unknown as Partial<Inner>,
  innerToOuter = (inner) => inner as unknown as Outer,
  surroundings,
}: Options<Outer, Inner>): UseFormReturn<Inner> => {
  const toForm = (outer: Outer) =>
    ({ ...defaultValues, ...(outer == null ? undefined : outerToInner(outer)) }) as DefaultValues<Inner>;
  const form = useForm<Inner>({ defaultValues: toForm(value) });
  const lastOuter = useRef(value);
  const isLoading = useRef(false);
  const isEdited = useRef(false);
  const latest = useRef({ onChange, innerToOuter });
  latest.current = { onChange, innerToOuter };

  const report = useCallback(() => {
    // The form goes on changing its own values; what was reported has to stay as it was.
    const outer = snapshotOf(latest.current.innerToOuter(form.getValues()), lastOuter.current);
    lastOuter.current = outer;
    latest.current.onChange?.(outer);
  }, [form]);

  const canTell = useRef(false);
  useLayoutEffect(() => {
    const subscription = form.watch(() => {
      if (isLoading.current) return;
      isEdited.current = true;
      if (canTell.current) report();
    });
    return () => subscription.unsubscribe();
  }, [form, report]);
  useEffect(() => {
    canTell.current = true;
    // A control inside can put a value right as soon as it is drawn, before the form tells its values.
    if (isEdited.current) report();
  }, [report]);

  // Before anything else can happen: a change made after the value was handed in would count as older than it.
  // biome-ignore lint/correctness/useExhaustiveDependencies: new converters alone are no new value
  useLayoutEffect(() => {
    if (isDeepEqual(value, lastOuter.current)) return;
    lastOuter.current = value;
    isLoading.current = true;
    form.reset(toForm(value));
    isLoading.current = false;
    isEdited.current = false;
  }, [value, form]);

  useEffect(() => {
    if (!surroundings || !isEdited.current) return;
    const outer = snapshotOf(latest.current.innerToOuter(form.getValues()), lastOuter.current);
    if (outer === lastOuter.current) return;
    lastOuter.current = outer;
    latest.current.onChange?.(outer);
  }, [surroundings, form]);

  return form;
};
