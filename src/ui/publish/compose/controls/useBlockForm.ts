import { useCallback, useRef } from 'react';
import type { FieldValues, Path, PathValue } from 'react-hook-form';
import { useFormControl } from '@/ui/shared/form/useFormControl';

type Options<Outer, Inner extends FieldValues> = Parameters<typeof useFormControl<Outer, Inner>>[0] & {
  disabled?: boolean;
};

/**
 * The form of a block, with what each of its controls takes: `<Tags {...field('tags')} />`. A control keeps its handler,
 * so that only the one that changed is drawn again.
 */
export const useBlockForm = <Outer, Inner extends FieldValues>({
  disabled,
  ...options
}: Options<Outer, Inner>) => {
  const form = useFormControl<Outer, Inner>(options);
  const values = form.watch();
  const handlers = useRef(new Map<string, (value: never) => void>()).current;

  const { setValue } = form;
  const handlerOf = useCallback(
    (name: string) => {
      const handler =
        handlers.get(name) ??
        ((value: never) => setValue(name as Path<Inner>, value as PathValue<Inner, Path<Inner>>));
      handlers.set(name, handler);
      return handler;
    },
    [handlers, setValue],
  );
  const field = <Name extends keyof Inner & string>(name: Name) => ({
    value: values[name],
    onChange: handlerOf(name) as (value: Inner[Name]) => void,
    disabled,
  });
  return { form, values, field };
};
