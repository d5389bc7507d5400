import { type PropsWithChildren, useCallback, useEffect, useRef, useState } from 'react';
import { Dimensions, View } from 'react-native';
import { useFocusEffect } from '@/core/hooks/page';
import { pageHasMoved } from '@/ui/shared/aimedPress';
import { usePinnedRoom, useSnackbars } from '@/ui/shared/feedback/SnackbarHost';

/** The lowest part of a page, where the member writes: messages of the app never cover it, nor hide behind a keyboard. */
export const SnackbarsAbove = ({ children }: PropsWithChildren) => {
  const { keepAbove } = useSnackbars();
  const room = usePinnedRoom();
  const part = useRef<View>(null);
  const [height, setHeight] = useState(0);
  useFocusEffect(useCallback(() => keepAbove(height), [height, keepAbove]));
  useEffect(() => {
    // A thread stands at its end, which goes up.
    if (room > 0) pageHasMoved();
  }, [room]);
  const measure = () =>
    part.current?.measureInWindow((_x, top) => setHeight(Dimensions.get('window').height - top));
  return (
    <>
      <View style={{ height: room }} />
      <View ref={part} onLayout={measure}>
        {children}
      </View>
    </>
  );
};
