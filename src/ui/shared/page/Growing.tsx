import { type PropsWithChildren, useState } from 'react';
import { Animated, type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import { useTheme } from '../theme/useTheme';

/** Comes in by its height, so that eyes can follow what it moves down. */
export const Growing = ({ children }: PropsWithChildren) => {
  const { animation } = useTheme();
  const [height] = useState(() => new Animated.Value(0));
  const grow = ({ nativeEvent }: LayoutChangeEvent) =>
    Animated.timing(height, {
      toValue: nativeEvent.layout.height,
      duration: 200 * animation.scale,
      useNativeDriver: false,
    }).start();
  return (
    <Animated.View style={[styles.frame, { height }]}>
      <View style={styles.content} onLayout={grow}>
        {children}
      </View>
    </Animated.View>
  );
};

const styles = StyleSheet.create({
  frame: { overflow: 'hidden' },
  content: { position: 'absolute', left: 0, right: 0, bottom: 0 },
});
