import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import { BottomSheet } from '@/ui/shared/sheet/BottomSheet';
import { PaperProviderWrapper } from '@/ui/shared/theme/PaperProviderWrapper';
import { WrittenItemsSelect } from './WrittenItemsSelect';

jest.mock('@/ui/shared/sheet/BottomSheet');

it('keeps every name, also when the next one is written before the sheet is drawn anew', () => {
  const onChange = jest.fn();
  render(
    <TranslateMessageProvider locale="en">
      <PaperProviderWrapper dark={false}>
        <WrittenItemsSelect title="Tags" placeholder="Enter tags" value={['green']} onChange={onChange} />
      </PaperProviderWrapper>
    </TranslateMessageProvider>,
  );
  fireEvent.press(screen.getByText(/green/));
  const { onChangeText, onSubmitEditing } = screen.getByPlaceholderText('Enter tags').props;
  act(() => {
    for (const name of ['matcha', 'sencha']) {
      onChangeText(name);
      onSubmitEditing({ nativeEvent: { text: name } });
    }
  });
  expect(onChange).toHaveBeenLastCalledWith(['sencha', 'matcha', 'green']);
  act(() => {
    onChangeText('hojicha');
    screen.UNSAFE_getByType(BottomSheet).props.onDismiss?.();
  });
  expect(onChange).toHaveBeenLastCalledWith(['hojicha', 'sencha', 'matcha', 'green']);
});
