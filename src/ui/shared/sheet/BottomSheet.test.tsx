import { act, fireEvent, render } from '@testing-library/react-native';
import { type ComponentProps, createRef, type PropsWithChildren } from 'react';
import { Text } from 'react-native';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import { UNSEEN_MS } from '../aimedPress';
import { finger, touch } from '../testing/touch';
import { PaperProviderWrapper } from '../theme/PaperProviderWrapper';
import { BottomSheet, type BottomSheetHandle } from './BottomSheet';
import { Dialog } from './Dialog';
import { SheetContainer } from './SheetContainer';
import { PageBehindSheets, SheetStack } from './SheetStack';

const mockDrawn = jest.fn();
const mockClose = jest.fn();
jest.mock('@gorhom/bottom-sheet', () => ({
  BottomSheetModal: (props: object) => {
    mockDrawn(props);
    return null;
  },
  BottomSheetModalProvider: ({ children }: PropsWithChildren) => children,
  BottomSheetBackdrop: ({ children }: PropsWithChildren) => children,
  useBottomSheet: () => ({ close: mockClose }),
}));

const Theme = ({ children }: PropsWithChildren) => (
  <TranslateMessageProvider locale="en">
    <PaperProviderWrapper dark={false}>{children}</PaperProviderWrapper>
  </TranslateMessageProvider>
);

const Page = (props: Partial<ComponentProps<typeof BottomSheet>>) => (
  <Theme>
    <BottomSheet ref={null} contentHeight={false} {...props} />
  </Theme>
);

it('is not drawn while it slides out: the toolkit would keep it, and never open it again', () => {
  const handleGone = jest.fn();
  const { rerender } = render(<Page title="Tags" />);
  const [{ onAnimate, onDismiss }] = mockDrawn.mock.lastCall;
  act(() => onAnimate(-1, 0));
  mockDrawn.mockClear();
  act(() => onAnimate(0, -1));
  rerender(<Page title="Labels" onDismiss={handleGone} />);
  expect(mockDrawn).not.toHaveBeenCalled();
  act(() => onDismiss());
  expect(mockDrawn).toHaveBeenCalled();
  // The owner's newest handler, not the one that was drawn last.
  expect(handleGone).toHaveBeenCalledTimes(1);
});

it('is drawn again once it was caught while it slid out: the toolkit tells nothing of that', () => {
  const { rerender } = render(<Page title="Tags" />);
  const [{ onAnimate, handleComponent: Head }] = mockDrawn.mock.lastCall;
  act(() => onAnimate(-1, 0));
  act(() => onAnimate(0, -1));
  const { getByText } = render(<Head />, { wrapper: Theme });
  fireEvent(getByText('Tags'), 'startShouldSetResponderCapture');
  mockDrawn.mockClear();
  rerender(<Page title="Labels" />);
  expect(mockDrawn).toHaveBeenCalled();
});

it('stays open when whoever opens it taps twice, and closes by a tap beside it', () => {
  jest.useFakeTimers();
  const sheet = createRef<BottomSheetHandle>();
  render(<Page ref={sheet} />);
  act(() => sheet.current?.present());
  touch();
  const [{ backdropComponent: Backdrop }] = mockDrawn.mock.lastCall;
  const { getByLabelText } = render(<Backdrop />, { wrapper: Theme });
  fireEvent.press(getByLabelText('Close'), finger(200, 100));
  expect(mockClose).not.toHaveBeenCalled();
  jest.advanceTimersByTime(UNSEEN_MS);
  fireEvent.press(getByLabelText('Close'), finger(200, 100));
  expect(mockClose).toHaveBeenCalled();
  jest.useRealTimers();
});

it('of the page and the sheets above it, a screen reader finds only the topmost', () => {
  const layers = ['Accounts', 'Media', 'Free pictures'];
  const draw = (sheets: string[]) => (
    <SheetStack>
      <PageBehindSheets>
        <Text>Accounts</Text>
      </PageBehindSheets>
      {sheets.map((name) => (
        <SheetContainer key={name}>
          <Text>{name}</Text>
        </SheetContainer>
      ))}
    </SheetStack>
  );
  const { rerender, queryByText } = render(draw([]));
  const found = () => layers.filter((name) => queryByText(name, { includeHiddenElements: false }));
  expect(found()).toEqual(['Accounts']);
  rerender(draw(['Media']));
  expect(found()).toEqual(['Media']);
  rerender(draw(['Media', 'Free pictures']));
  expect(found()).toEqual(['Free pictures']);
  rerender(draw(['Media']));
  expect(found()).toEqual(['Media']);
  rerender(draw([]));
  expect(found()).toEqual(['Accounts']);
});

it('behind a dialog, a screen reader finds no page', () => {
  const draw = (isAsked: boolean) => (
    <>
      <PageBehindSheets>
        <Text>Inbox</Text>
      </PageBehindSheets>
      <Dialog visible={isAsked}>
        <Text>Update?</Text>
      </Dialog>
    </>
  );
  const { rerender, queryByText } = render(draw(false), { wrapper: Theme });
  expect(queryByText('Inbox', { includeHiddenElements: false })).not.toBeNull();
  rerender(draw(true));
  expect(queryByText('Inbox', { includeHiddenElements: false })).toBeNull();
  expect(queryByText('Update?', { includeHiddenElements: false })).not.toBeNull();
  rerender(draw(false));
  expect(queryByText('Inbox', { includeHiddenElements: false })).not.toBeNull();
});
