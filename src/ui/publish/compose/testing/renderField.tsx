import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { type ReactElement, type Ref, useImperativeHandle, useState } from 'react';
import { Provider } from 'react-redux';
import { createStore } from 'redux';
import { ApiContainerContext } from '@/api/http/ApiContainerProvider';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import { PaperProviderWrapper } from '@/ui/shared/theme/PaperProviderWrapper';

/** Longer than a search waits, and than a second tap counts as part of the first. */
const BETWEEN_STEPS_MS = 1_500;

interface Field<Value> {
  value: Value;
  onChange: (value: Value) => void;
}

interface PageProps<Value> {
  ref: Ref<(value: Value) => void>;
  start: Value;
  onWrite: (value: Value) => void;
  draw: (field: Field<Value>) => ReactElement | null;
}

const Page = <Value,>({ ref, start, onWrite, draw }: PageProps<Value>) => {
  const [value, setValue] = useState(start);
  useImperativeHandle(ref, () => (next: Value) => setValue(next));
  const onChange = (next: Value) => {
    onWrite(next);
    setValue(next);
  };
  return draw({ value, onChange });
};

const store = createStore(() => ({ onlineMembers: { ids: [], entities: {} } }));

/**
 * A block as the composer shows it: bound to one field, whose value comes back after each change. Requests go to the given
 * stand-ins of endpoint classes. Wants fake times, and a plain sheet.
 */
export const renderField = async <Value,>(
  draw: PageProps<Value>['draw'],
  start: Value,
  services = new Map<unknown, object>(),
) => {
  const written: Value[] = [];
  const replace = { current: (_value: Value) => {} };
  const container = { get: (service: unknown) => services.get(service) ?? {} } as never;
  render(
    <TranslateMessageProvider locale="en">
      <PaperProviderWrapper dark={false}>
        <ApiContainerContext.Provider value={container}>
          <Provider store={store}>
            <Page ref={replace} start={start} onWrite={(value) => written.push(value)} draw={draw} />
          </Provider>
        </ApiContainerContext.Provider>
      </PaperProviderWrapper>
    </TranslateMessageProvider>,
  );
  const pass = (time: number) =>
    act(async () => {
      await jest.advanceTimersByTimeAsync(time);
    });
  await pass(BETWEEN_STEPS_MS);
  return {
    /** What the block has written, the latest last. */
    written,
    /** Another value from outside, such as that of a stored post. */
    replace: async (value: Value) => {
      act(() => replace.current(value));
      await pass(BETWEEN_STEPS_MS);
    },
    /** Taps what has the text, or else the label; "field: text" writes into a field. */
    act: async (step: string) => {
      const [name, text] = step.split(/: (.*)/);
      if (text === undefined)
        fireEvent.press(screen.queryAllByText(name).at(-1) ?? screen.getByLabelText(name));
      else fireEvent.changeText(screen.getByLabelText(name), text);
      await pass(BETWEEN_STEPS_MS);
    },
  };
};
