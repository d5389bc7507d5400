import { act, render as renderElement, renderHook } from '@testing-library/react-native';
import { useEffect } from 'react';
import type { UseFormReturn } from 'react-hook-form';
import { useFormControl } from './useFormControl';

interface Shared {
  all: boolean;
  ids: string[] | null;
}

// "Some members" with nobody chosen yet goes out as the same value as "only me".
const outerToInner = ({ all, ids }: Shared) => ({
  with: all ? 'all' : ids?.length ? 'some' : 'me',
  ids: ids ?? [],
});
const innerToOuter = (inner: { with: string; ids: string[] }): Shared =>
  inner.with === 'all' ? { all: true, ids: null } : { all: false, ids: inner.with === 'me' ? [] : inner.ids };

const render = (value: Shared) => {
  const onChange = jest.fn();
  const { result, rerender } = renderHook(
    (props: { value: Shared }) => useFormControl({ ...props, onChange, outerToInner, innerToOuter }),
    { initialProps: { value } },
  );
  return { result, rerender, onChange };
};

const City = ({ form }: { form: UseFormReturn<{ city: string }> }) => {
  useEffect(() => form.setValue('city', 'Kyoto'), [form]);
  return null;
};
const Address = ({ onChange }: { onChange: () => void }) => (
  <City form={useFormControl({ value: { city: '' }, onChange })} />
);

describe('a form over a value of its owner', () => {
  it('keeps the choice when its own report comes back', () => {
    const { result, rerender, onChange } = render({ all: true, ids: null });
    act(() => result.current.setValue('with', 'some'));
    expect(onChange).toHaveBeenLastCalledWith({ all: false, ids: [] });
    rerender({ value: { all: false, ids: [] } });
    expect(result.current.getValues('with')).toBe('some');
  });

  it('reports what a control inside puts right as soon as it is drawn', () => {
    const onChange = jest.fn();
    renderElement(<Address onChange={onChange} />);
    expect(onChange.mock.calls).toEqual([[{ city: 'Kyoto' }]]);
  });

  it('takes a new value in without reporting it', () => {
    const { result, rerender, onChange } = render({ all: true, ids: null });
    rerender({ value: { all: false, ids: ['u1'] } });
    expect(result.current.getValues()).toEqual({ with: 'some', ids: ['u1'] });
    expect(onChange).not.toHaveBeenCalled();
  });

  it("reports the caller's own reset", () => {
    const { result, onChange } = render({ all: false, ids: ['u1'] });
    act(() => result.current.reset({ with: 'all', ids: [] }));
    expect(onChange).toHaveBeenCalledWith({ all: true, ids: null });
  });

  it('reports values that stay as they are, so that whatever compares them sees the change', () => {
    const reported: { context: { domain: string } }[] = [];
    const { result } = renderHook(() =>
      useFormControl({
        value: { context: { domain: '' } },
        onChange: (value) => reported.push(value),
      }),
    );
    for (const domain of ['a', 'b']) act(() => result.current.setValue('context.domain', domain));
    expect(reported).toEqual([{ context: { domain: 'a' } }, { context: { domain: 'b' } }]);
  });
});
