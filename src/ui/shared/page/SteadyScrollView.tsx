import { useRef, useState } from 'react';
import { ScrollView, type ScrollViewProps, StyleSheet, View } from 'react-native';
import { createMovingPart, MovingPartContext, pageHasMoved } from '../aimedPress';

/**
 * What a member is at stays where it is when something comes in above: the list goes on by as much. At its very beginning it
 * has to move down, and takes no finger for a moment; the bars around it do.
 */
export const SteadyScrollView = (props: ScrollViewProps) => {
  const frame = useRef<View>(null);
  const list = useRef<ScrollView>(null);
  const offset = useRef(0);
  const lastTop = useRef<number>(undefined);
  const [part] = useState(createMovingPart);
  const keepPlace = () =>
    frame.current?.measureInWindow((_x, top, _width, height) => {
      // Behind another page it lies nowhere.
      if (height === 0) return;
      const moved = top - (lastTop.current ?? top);
      lastTop.current = top;
      if (moved === 0) return;
      if (offset.current === 0) {
        pageHasMoved(part);
        return;
      }
      // Told only later, when the next step may have come.
      offset.current += moved;
      list.current?.scrollTo({ y: offset.current, animated: false });
    });
  return (
    <View ref={frame} onLayout={keepPlace} style={styles.fill}>
      <MovingPartContext.Provider value={part}>
        <ScrollView
          {...props}
          ref={list}
          onScroll={({ nativeEvent }) => {
            offset.current = nativeEvent.contentOffset.y;
          }}
          scrollEventThrottle={16}
        />
      </MovingPartContext.Provider>
    </View>
  );
};

const styles = StyleSheet.create({ fill: { flex: 1 } });
