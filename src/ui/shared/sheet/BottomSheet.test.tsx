import { act, render } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import { PaperProviderWrapper } from '../theme/PaperProviderWrapper';
import { BottomSheet } from './BottomSheet';

const mockDrawn = jest.fn();
jest.mock('@gorhom/bottom-sheet', () => ({
  BottomSheetModal: (props: object) => {
    mockDrawn(props);
    return null;
  },
}));

const Page = (props: Partial<ComponentProps<typeof BottomSheet>>) => (
  <TranslateMessageProvider locale="en">
    <PaperProviderWrapper dark={false}>
      <BottomSheet ref={null} contentHeight={false} {...props} />
    </PaperProviderWrapper>
  </TranslateMessageProvider>
);

it('is not drawn while it slides out: the toolkit would keep it, and never open it again', () => {
  const { rerender } = render(<Page title="Tags" />);
  const [{ onAnimate, onDismiss }] = mockDrawn.mock.lastCall;
  act(() => onAnimate(-1, 0));
  mockDrawn.mockClear();
  act(() => onAnimate(0, -1));
  rerender(<Page title="Labels" />);
  expect(mockDrawn).not.toHaveBeenCalled();
  act(() => onDismiss());
  expect(mockDrawn).toHaveBeenCalled();
});
