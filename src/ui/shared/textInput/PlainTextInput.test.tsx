/*
 * Checks when `PlainTextInput` writes into the native input and when it leaves it alone. The tests
 * play both sides: `fireEvent.changeText` is the member typing, `rerender` is the owner answering
 * with a `value`.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { PlainTextInput, type TextInputHandle } from './PlainTextInput';

const getInput = () => screen.getByLabelText('Reply');

/** What a phone's native input is told: a `value` is written into it, a default text is not. */
const getWritten = () => getInput().props.value;

it('writes nothing into the native input while its own texts come back', () => {
  const props = { accessibilityLabel: 'Reply', style: { color: 'red' } };
  render(<PlainTextInput {...props} value="" />);
  // Kept to compare by identity later: each rerender brings an equal but new style object, which
  // must not reach the native input.
  const { style } = getInput().props;
  // All three texts are reported before the first comes back, like an owner that lags behind fast
  // typing.
  for (const text of ['こ', 'こん', 'こんに']) fireEvent.changeText(getInput(), text);
  for (const text of ['こ', 'こん', 'こんに']) {
    screen.rerender(<PlainTextInput {...props} style={{ color: 'red' }} value={text} />);
    expect(getWritten()).toBeUndefined();
  }
  expect(getInput().props.style).toBe(style);
  expect(getInput().props.defaultValue).toBe('');
});

it("writes its owner's text once and lets go of it at the next key", () => {
  const ref = createRef<TextInputHandle>();
  render(<PlainTextInput ref={ref} accessibilityLabel="Reply" value="Hello" />);
  fireEvent.changeText(getInput(), 'Hello Ann');
  screen.rerender(<PlainTextInput ref={ref} accessibilityLabel="Reply" value="" />);
  // The empty text was not the one just typed, so it counts as the owner's own and is written.
  expect(getWritten()).toBe('');
  fireEvent.changeText(getInput(), 'N');
  expect(getWritten()).toBeUndefined();
  // Goes through the handle, with no change of `value`.
  act(() => ref.current?.setText('From a macro'));
  expect(getWritten()).toBe('From a macro');
  expect(ref.current?.getText()).toBe('From a macro');
});
