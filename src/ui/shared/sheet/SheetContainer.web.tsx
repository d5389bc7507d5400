import { type PropsWithChildren, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

/**
 * A browser scrolls whatever gets the focus into view, also inside the frame that a sheet slides through. The
 * sheet would stay too high, as nobody can scroll that frame back.
 */
export const SheetContainer = ({ children }: PropsWithChildren) => {
  const container = useRef<View>(null);
  useEffect(() => {
    const element = container.current as unknown as HTMLElement | null;
    const scrollBack = ({ target }: Event) => {
      if (target instanceof HTMLElement && getComputedStyle(target).overflowY === 'hidden')
        target.scrollTop = 0;
    };
    element?.addEventListener('scroll', scrollBack, true);
    return () => element?.removeEventListener('scroll', scrollBack, true);
  }, []);
  return (
    <View ref={container} style={styles.layer}>
      {children}
    </View>
  );
};

const styles = StyleSheet.create({ layer: { display: 'contents' } });
