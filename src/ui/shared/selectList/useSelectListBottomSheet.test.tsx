import { act, renderHook } from '@testing-library/react-native';
import { useSelectListBottomSheet } from './useSelectListBottomSheet';

const render = (delayedOnChange: boolean) => {
  const onChange = jest.fn();
  const { result, rerender } = renderHook(
    (props: { value: string[] }) => useSelectListBottomSheet({ ...props, delayedOnChange, onChange }),
    { initialProps: { value: ['a'] } },
  );
  return { result, rerender, onChange };
};

describe('a selection that waits for "done"', () => {
  it('is dropped when the sheet closes in another way', () => {
    const { result, onChange } = render(true);
    act(() => result.current.onChange(['a', 'b']));
    expect(result.current.value).toEqual(['a', 'b']);
    act(() => result.current.onDismiss());
    expect(result.current.value).toEqual(['a']);
    expect(onChange).not.toHaveBeenCalled();
  });

  it('survives a new list from the owner, and takes over what a colleague has changed in it', () => {
    const { result, rerender } = render(true);
    act(() => result.current.onChange(['a', 'b']));
    rerender({ value: ['a'] });
    expect(result.current.value).toEqual(['a', 'b']);
    rerender({ value: ['c'] });
    expect(result.current.value).toEqual(['c', 'b']);
    act(() => result.current.onChange(['b']));
    rerender({ value: ['c', 'd'] });
    expect(result.current.value).toEqual(['d', 'b']);
    act(() => result.current.onDone());
    rerender({ value: ['e'] });
    expect(result.current.value).toEqual(['e']);
  });

  it('is committed once and stands while the sheet closes and the owner still works on it', () => {
    const { result, onChange } = render(true);
    act(() => result.current.onChange(['a', 'b']));
    act(() => result.current.onDone());
    act(() => result.current.onDismiss());
    expect(onChange.mock.calls).toEqual([[['a', 'b']]]);
    expect(result.current.value).toEqual(['a', 'b']);
  });

  it('has the last tick in it, however soon "done" follows', () => {
    const { result, onChange } = render(true);
    act(() => {
      result.current.onChange(['a', 'b']);
      result.current.onDone();
    });
    expect(onChange).toHaveBeenCalledWith(['a', 'b']);
  });

  it('goes out at once without delay', () => {
    const { result, onChange } = render(false);
    act(() => result.current.onChange(['b']));
    expect(onChange).toHaveBeenCalledWith(['b']);
    expect(result.current.value).toEqual(['a']);
  });
});
