import { fireEvent, render, screen } from '@testing-library/react-native';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import { PaperProviderWrapper } from '../theme/PaperProviderWrapper';
import { VisibilitySelect } from './VisibilitySelect';

it.each([
  [false, 1],
  [true, 0],
])('who may see a record changes with a tap, unless the choice is closed: %s', async (disabled, changes) => {
  const onChange = jest.fn();
  render(
    <TranslateMessageProvider locale="en">
      <PaperProviderWrapper dark={false}>
        <VisibilitySelect users={[]} groups={[]} disabled={disabled} onChange={onChange} />
      </PaperProviderWrapper>
    </TranslateMessageProvider>,
  );
  fireEvent.press(await screen.findByText('Only me'));
  expect(onChange).toHaveBeenCalledTimes(changes);
});
