import { useMemo, useRef, useState } from 'react';
import { ActivityIndicator, PanResponder, type RefreshControlProps, StyleSheet, View } from 'react-native';

const START = 8;
/** How far the mark has to come down, at half the speed of the finger. */
const THRESHOLD = 40;

/** A list is its child. A browser offers no such pull by itself. */
export const RefreshControl = ({
  refreshing,
  onRefresh,
  tintColor,
  style,
  children,
}: RefreshControlProps) => {
  const frame = useRef<View>(null);
  const latest = useRef(onRefresh);
  latest.current = onRefresh;
  const [distance, setDistance] = useState(0);
  const { panHandlers } = useMemo(
    () =>
      PanResponder.create({
        onMoveShouldSetPanResponder: (_event, { dx, dy }) => {
          const list = (frame.current as unknown as HTMLElement | null)?.firstElementChild;
          return dy > START && dy > 2 * Math.abs(dx) && list?.scrollTop === 0;
        },
        onPanResponderMove: (_event, { dy }) => setDistance(Math.min(dy / 2, 1.5 * THRESHOLD)),
        onPanResponderRelease: (_event, { dy }) => {
          setDistance(0);
          if (dy / 2 >= THRESHOLD) latest.current?.();
        },
        onPanResponderTerminate: () => setDistance(0),
      }),
    [],
  );
  const shown = refreshing ? THRESHOLD : distance;
  return (
    <View ref={frame} style={style} {...panHandlers}>
      {children}
      {shown > 0 && (
        <View style={[styles.mark, { top: shown - 24, opacity: Math.min(1, shown / THRESHOLD) }]}>
          <ActivityIndicator color={tintColor} animating={refreshing} hidesWhenStopped={false} />
        </View>
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  mark: { position: 'absolute', alignSelf: 'center', pointerEvents: 'none' },
});
