import {
  createContext,
  type PropsWithChildren,
  type ReactNode,
  useContext,
  useEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { Portal, Snackbar } from 'react-native-paper';
import { useSession } from '@/core/auth/useSession';
import { useSafeAreaInsets } from '@/platform/safeArea';
import { APPBAR_HEIGHT } from '../page/Appbar';
import { Text } from '../Text';
import { useTheme } from '../theme/useTheme';

interface Message {
  owner: object;
  text: string;
  duration: number;
}

interface Snackbars {
  show: (message: Message) => void;
  /** Hides the message only while it is still the owner's. */
  hide: (owner: object) => void;
  /** Keeps messages above a bar of this height at the bottom of the screen, until the answer is called. */
  keepAbove: (height: number) => () => void;
  /** Shows messages at the top of the screen, until the answer is called. */
  keepAtTop: () => () => void;
  /** What stays until somebody has dealt with it, beside the messages that come and go. */
  pin: (element: ReactNode) => void;
}

/** Where nothing shows messages, nobody reads them. */
const SnackbarContext = createContext<Snackbars>({
  show: () => {},
  hide: () => {},
  keepAbove: () => () => {},
  keepAtTop: () => () => {},
  pin: () => {},
});

const PinnedRoomContext = createContext(0);

/**
 * The room that a pinned message needs above the lowest part of a page, which ends there: else its last words were hidden.
 * It takes none further up, where it would move what somebody is about to touch.
 */
export const usePinnedRoom = () => useContext(PinnedRoomContext);

const useKeyboardOpen = () => {
  const [isOpen, setOpen] = useState(false);
  useEffect(() => {
    const listeners = [
      Keyboard.addListener('keyboardDidShow', () => setOpen(true)),
      Keyboard.addListener('keyboardDidHide', () => setOpen(false)),
    ];
    return () => {
      for (const listener of listeners) listener.remove();
    };
  }, []);
  return isOpen;
};

export const useSnackbars = () => useContext(SnackbarContext);

/**
 * Shows one message at a time above everything else. It stands at the root, so that the news of a success can
 * still be read after its page has closed. Nobody who signs out, or signs in after that, hears how something has ended
 * that was begun before.
 */
export const SnackbarHost = ({ children }: PropsWithChildren) => {
  const [{ message, count }, setState] = useState<{ message: Message | null; count: number }>({
    message: null,
    count: 0,
  });
  const [bar, setBar] = useState<{ height: number } | null>(null);
  const [pinned, setPinned] = useState<ReactNode>(null);
  const [pinnedHeight, setPinnedHeight] = useState(0);
  const [sheetCount, setSheetCount] = useState(0);
  const isKeyboardOpen = useKeyboardOpen();
  const { colors } = useTheme();
  const { top, bottom } = useSafeAreaInsets();
  const { accessToken } = useSession();
  const session = useRef(accessToken);
  session.current = accessToken;
  const snackbars = useMemo<Snackbars>(
    () => ({
      show: (next) => {
        if (session.current === accessToken) setState(({ count }) => ({ message: next, count: count + 1 }));
      },
      keepAbove: (height) => {
        const next = { height };
        setBar(next);
        // The next page may have named its own bar before this one is left.
        return () => setBar((current) => (current === next ? null : current));
      },
      keepAtTop: () => {
        setSheetCount((count) => count + 1);
        return () => setSheetCount((count) => count - 1);
      },
      hide: (owner) =>
        setState((state) => (state.message?.owner === owner ? { ...state, message: null } : state)),
      pin: setPinned,
    }),
    [accessToken],
  );
  // A sheet or the phone's keyboard covers the bottom of the screen.
  const isAtTop = sheetCount > 0 || isKeyboardOpen;
  const barHeight = bar?.height ?? 0;
  const pinnedRoom = pinned && !isKeyboardOpen ? pinnedHeight : 0;
  // The toolkit's message keeps clear of the device's edge by itself.
  const place = isAtTop ? { top } : { bottom: Math.max(0, barHeight - bottom) + pinnedRoom };
  return (
    <SnackbarContext.Provider value={snackbars}>
      <PinnedRoomContext.Provider value={pinnedRoom}>{children}</PinnedRoomContext.Provider>
      {/* A sheet is about something else, and would stay open over the page that a pinned message leads to. */}
      {pinned && sheetCount === 0 && (
        <Portal>
          <View
            style={[
              styles.pinned,
              isKeyboardOpen ? { top: top + APPBAR_HEIGHT } : { bottom: Math.max(barHeight, bottom) },
            ]}
            onLayout={({ nativeEvent }) => setPinnedHeight(nativeEvent.layout.height)}
          >
            {pinned}
          </View>
        </Portal>
      )}
      {message && (
        <Portal>
          <Snackbar
            key={count}
            visible
            // A message that lets touches through would have a tap on its edge press what it covers.
            pointerEvents="auto"
            duration={message.duration}
            onDismiss={() => snackbars.hide(message.owner)}
            wrapperStyle={[styles.wrapper, place]}
          >
            {/* In a text of the toolkit, a long Japanese name would not break in a browser, and run out of the bar. */}
            <Text style={{ color: colors.inverseOnSurface }}>{message.text}</Text>
          </Snackbar>
        </Portal>
      )}
    </SnackbarContext.Provider>
  );
};

const styles = StyleSheet.create({
  wrapper: { zIndex: 1 },
  pinned: { position: 'absolute', left: 0, right: 0, padding: 8, pointerEvents: 'box-none' },
});
