import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import { touch } from '../testing/touch';
import { PaperProviderWrapper } from '../theme/PaperProviderWrapper';
import { NothingFound } from './NothingFound';
import { SelectFlatList } from './SelectFlatList';

const TYPEAHEAD = { ListEmptyComponent: NothingFound };
const renderItem = ({ item }: { item: string }) => ({ title: item });

const List = ({ disabled }: { disabled: boolean }) => (
  <TranslateMessageProvider locale="en">
    <PaperProviderWrapper dark={false}>
      <SelectFlatList
        data={['Ann', 'Bob']}
        renderItem={renderItem}
        disabled={disabled}
        onSelectAll={() => {}}
        typeahead={TYPEAHEAD}
      />
    </PaperProviderWrapper>
  </TranslateMessageProvider>
);

it('a search comes back with its rows after the list was off', () => {
  render(<List disabled={false} />);
  fireEvent.changeText(screen.getByPlaceholderText('Search...'), 'ann');
  screen.rerender(<List disabled />);
  expect(screen.getByText('Bob')).toBeTruthy();
  screen.rerender(<List disabled={false} />);
  expect(screen.getByPlaceholderText('Search...').props.defaultValue).toBe('ann');
  expect(screen.queryByText('Bob')).toBeNull();
  expect(screen.queryByText('Select all')).toBeNull();
});

it('a search that finds no row says what its picker has for that', () => {
  render(<List disabled={false} />);
  fireEvent.changeText(screen.getByPlaceholderText('Search...'), 'zoe');
  expect(screen.getByText('No items found')).toBeTruthy();
});

it('an owner who keeps what they hold hears of each row alone', () => {
  const onChange = jest.fn();
  render(
    <PaperProviderWrapper dark={false}>
      <SelectFlatList
        multiple
        data={['Ann', 'Bob']}
        renderItem={({ item, onPress }) => ({ title: item, onPress })}
        value={['Ann']}
        onChange={onChange}
      />
    </PaperProviderWrapper>,
  );
  for (const name of ['Bob', 'Ann']) fireEvent.press(screen.getByText(name));
  expect(onChange.mock.calls).toEqual([[['Ann', 'Bob']], [[]]]);
});

const People = ({ onChange }: { onChange: (names: string[]) => void }) => {
  const [value, setValue] = useState<string[]>([]);
  return (
    <TranslateMessageProvider locale="en">
      <PaperProviderWrapper dark={false}>
        <SelectFlatList
          multiple
          data={['Ann', 'Bob', 'Cem']}
          renderItem={({ item, onPress }) => ({ title: item, onPress })}
          value={value}
          onChange={(names: string[]) => {
            onChange(names);
            setValue(names);
          }}
        />
      </PaperProviderWrapper>
    </TranslateMessageProvider>
  );
};

it('keeps every tick of a quick member, whose phone is slower than their finger', () => {
  const onChange = jest.fn();
  render(<People onChange={onChange} />);
  touch();
  act(() => {
    for (const name of ['Ann', 'Bob', 'Cem', 'Ann']) fireEvent.press(screen.getByText(name));
  });
  expect(onChange).toHaveBeenLastCalledWith(['Bob', 'Cem']);
});
