import { act, fireEvent, render } from '@testing-library/react-native';
import type { ComponentProps, ComponentType, PropsWithChildren, RefObject } from 'react';
import { Text, View } from 'react-native';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import { UNSEEN_MS } from '../aimedPress';
import { Button } from '../buttons/Button';
import { Menu } from '../Menu';
import { finger, touch } from '../testing/touch';
import { PaperProviderWrapper } from '../theme/PaperProviderWrapper';
import { BottomSheet } from './BottomSheet';
import { Dialog } from './Dialog';
import { SheetContainer } from './SheetContainer';
import { PageBehindSheets, SheetStack } from './SheetStack';

const mockDrawn = jest.fn();
const mockDismiss = jest.fn();
jest.mock('@gorhom/bottom-sheet', () => ({
  BottomSheetModal: ({ ref, ...props }: { ref: RefObject<object> }) => {
    mockDrawn(props);
    ref.current = { dismiss: mockDismiss };
    return null;
  },
  BottomSheetModalProvider: ({ children }: PropsWithChildren) => children,
  BottomSheetBackdrop: ({ children }: PropsWithChildren) => children,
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

const draw = (Container: ComponentType<PropsWithChildren>, onPress?: () => void) =>
  render(
    <Theme>
      <Container>
        <Button onPress={onPress}>Recall</Button>
      </Container>
    </Theme>,
  );

it('is not drawn once it has gone, also where the toolkit puts it back, and then again', () => {
  const handleGone = jest.fn();
  const { rerender } = render(<Page />);
  const [{ onAnimate, onDismiss, containerComponent }] = mockDrawn.mock.lastCall;
  const visit = draw(containerComponent);
  act(() => onAnimate(-1, 0));
  rerender(<Page onDismiss={handleGone} />);
  expect(visit.queryByText('Recall')).not.toBeNull();
  act(() => onDismiss());
  // The owner's newest handler, not the one that was drawn first.
  expect(handleGone).toHaveBeenCalledTimes(1);
  expect(visit.queryByText('Recall')).toBeNull();
  expect(draw(mockDrawn.mock.lastCall[0].containerComponent).queryByText('Recall')).not.toBeNull();
});

it('its rows take no finger while it slides in or out, or back again; keys press at any time', () => {
  jest.useFakeTimers();
  const recall = jest.fn();
  render(
    <Page title="Tags">
      <Button onPress={recall}>Recall</Button>
    </Page>,
  );
  const [{ onAnimate, handleComponent: Head, children }] = mockDrawn.mock.lastCall;
  const { getByText } = render(
    <>
      <Head />
      {children}
    </>,
    { wrapper: Theme },
  );
  touch();
  const isPressed = (by?: object) => {
    recall.mockClear();
    fireEvent.press(getByText('Recall'), by);
    return recall.mock.calls.length > 0;
  };
  const look = () => {
    const seen = [isPressed(finger(200, 700)), isPressed()];
    jest.advanceTimersByTime(2 * UNSEEN_MS);
    return [...seen, isPressed(finger(200, 700))];
  };
  jest.advanceTimersByTime(2 * UNSEEN_MS);
  act(() => onAnimate(-1, 0));
  expect(look()).toEqual([false, true, true]);
  jest.advanceTimersByTime(2 * UNSEEN_MS);
  act(() => onAnimate(0, -1));
  expect(look()).toEqual([false, true, false]);
  fireEvent(getByText('Tags'), 'startShouldSetResponderCapture');
  expect(look()).toEqual([false, true, true]);
  jest.useRealTimers();
});

it('stays open when whoever opens it taps twice, and closes by a tap beside it', () => {
  jest.useFakeTimers();
  render(<Page />);
  const [{ onAnimate, backdropComponent: Backdrop }] = mockDrawn.mock.lastCall;
  act(() => onAnimate(-1, 0));
  touch();
  const { getByLabelText } = render(<Backdrop />, { wrapper: Theme });
  fireEvent.press(getByLabelText('Close'), finger(200, 100));
  expect(mockDismiss).not.toHaveBeenCalled();
  jest.advanceTimersByTime(UNSEEN_MS);
  fireEvent.press(getByLabelText('Close'), finger(200, 100));
  expect(mockDismiss).toHaveBeenCalled();
  jest.useRealTimers();
});

it('of the page and the sheets above it, a screen reader finds only the topmost', () => {
  const layers = ['Accounts', 'Media', 'Free pictures'];
  const draw = (sheets: string[]) => (
    <SheetStack>
      <View>
        <PageBehindSheets>
          <Text>Accounts</Text>
        </PageBehindSheets>
        {sheets.map((name) => (
          <SheetContainer key={name}>
            <Text>{name}</Text>
          </SheetContainer>
        ))}
      </View>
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

it('behind a menu, a screen reader finds no page', async () => {
  const menu = (
    <PageBehindSheets>
      <Text>Inbox</Text>
      <Menu anchor={(openMenu) => <Text onPress={openMenu}>More</Text>}>
        {(closeMenu) => <Menu.Item title="Mark as done" onPress={closeMenu} />}
      </Menu>
    </PageBehindSheets>
  );
  const { getByText, queryByText, findByText } = render(menu, { wrapper: Theme });
  const findsPage = () => queryByText('Inbox', { includeHiddenElements: false }) !== null;
  fireEvent.press(getByText('More'));
  const item = await findByText('Mark as done', { includeHiddenElements: false });
  expect(findsPage()).toBe(false);
  fireEvent.press(item);
  expect(findsPage()).toBe(true);
});
