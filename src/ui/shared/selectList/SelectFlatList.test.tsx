import { fireEvent, render, screen } from '@testing-library/react-native';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import { PaperProviderWrapper } from '../theme/PaperProviderWrapper';
import { SelectFlatList } from './SelectFlatList';

const renderItem = ({ item }: { item: string }) => ({ title: item });

const List = ({ disabled }: { disabled: boolean }) => (
  <TranslateMessageProvider locale="en">
    <PaperProviderWrapper dark={false}>
      <SelectFlatList
        data={['Ann', 'Bob']}
        renderItem={renderItem}
        disabled={disabled}
        onSelectAll={() => {}}
        typeahead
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
