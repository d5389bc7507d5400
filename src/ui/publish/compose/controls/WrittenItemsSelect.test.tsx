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

it('a name that was left half-written is not added, and stands there to be ended', async () => {
  const onChange = jest.fn();
  render(
    <TranslateMessageProvider locale="en">
      <PaperProviderWrapper dark={false}>
        <WrittenItemsSelect
          title="Guests"
          placeholder="Enter guest"
          value={[]}
          onChange={onChange}
          needsReturn
        />
      </PaperProviderWrapper>
    </TranslateMessageProvider>,
  );
  const open = () => fireEvent.press(screen.getByText('Enter guest'));
  open();
  fireEvent.changeText(screen.getByPlaceholderText('Enter guest'), 'tea.frie');
  act(() => screen.UNSAFE_getByType(BottomSheet).props.ref.current.dismiss());
  expect(onChange).not.toHaveBeenCalled();
  open();
  expect(screen.getByPlaceholderText('Enter guest')).toHaveDisplayValue('tea.frie');
});
