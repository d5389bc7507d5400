import {
  createContext,
  type PropsWithChildren,
  useCallback,
  useContext,
  useEffect,
  useId,
  useMemo,
  useState,
} from 'react';
import { StyleSheet, View } from 'react-native';

interface Stack {
  /** The sheet or dialog above all others. */
  top?: string;
  add: (sheet: string) => () => void;
}

const NO_STACK: Stack = { add: () => () => {} };
const StackContext = createContext(NO_STACK);

/** Whether there is a place above the page for dialogs: it lies within the stack. */
export const useHasDialogHost = () => useContext(StackContext) !== NO_STACK;

/**
 * The open sheets, dialogs and menus. Android's screen reader would read on in whatever lies below the topmost one, so that
 * is hidden.
 */
export const SheetStack = ({ children }: PropsWithChildren) => {
  const [sheets, setSheets] = useState<readonly string[]>([]);
  const add = useCallback((sheet: string) => {
    setSheets((open) => [...open, sheet]);
    return () => setSheets((open) => open.filter((other) => other !== sheet));
  }, []);
  const top = sheets.at(-1);
  const stack = useMemo(() => ({ top, add }), [top, add]);
  return <StackContext.Provider value={stack}>{children}</StackContext.Provider>;
};

const hideIf = (isCovered: boolean) => (isCovered ? 'no-hide-descendants' : 'auto');

export const PageBehindSheets = ({ children }: PropsWithChildren) => {
  const { top } = useContext(StackContext);
  return (
    // Phones make a view out of this only while it has something to say: with each sheet, every page would move into
    // another one, and fields would lose the keyboard.
    <View collapsable={false} importantForAccessibility={hideIf(!!top)} style={styles.page}>
      {children}
    </View>
  );
};

/** For the view around a sheet, which is there as long as the sheet is, or around a dialog that comes and goes. */
export const useSheetAccessibility = (isOpen = true) => {
  const id = useId();
  const { top, add } = useContext(StackContext);
  useEffect(() => (isOpen ? add(id) : undefined), [add, id, isOpen]);
  return hideIf(!!top && top !== id);
};

const styles = StyleSheet.create({ page: { flex: 1 } });
