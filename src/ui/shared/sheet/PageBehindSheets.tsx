import { createContext, type PropsWithChildren, useCallback, useContext, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

const CoverContext = createContext<() => () => void>(() => () => {});

/** The pages below all sheets. Android's screen reader would read them on while a sheet lies above them. */
export const PageBehindSheets = ({ children }: PropsWithChildren) => {
  const [sheetCount, setSheetCount] = useState(0);
  const cover = useCallback(() => {
    setSheetCount((count) => count + 1);
    return () => setSheetCount((count) => count - 1);
  }, []);
  return (
    <CoverContext.Provider value={cover}>
      <View importantForAccessibility={sheetCount > 0 ? 'no-hide-descendants' : 'auto'} style={styles.page}>
        {children}
      </View>
    </CoverContext.Provider>
  );
};

/** For a sheet, while it is open. */
export const useCoverPage = (isOpen: boolean) => {
  const cover = useContext(CoverContext);
  useEffect(() => (isOpen ? cover() : undefined), [cover, isOpen]);
};

const styles = StyleSheet.create({ page: { flex: 1 } });
