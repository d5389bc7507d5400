import { StyleSheet, useWindowDimensions, View, type ViewProps } from 'react-native';
import { useSafeAreaInsets } from '@/platform/safeArea';
import { deepMemo } from '../deepMemo';
import { APPBAR_HEIGHT } from './Appbar';

/** Lays any content over the title area of an app bar, between the back arrow and one action. */
export const AppbarCustomTitle = deepMemo(({ style, ...rest }: ViewProps) => {
  const { width } = useWindowDimensions();
  const { left, right } = useSafeAreaInsets();
  return <View {...rest} style={[styles.title, { width: width - 120 - left - right }, style]} />;
});

const styles = StyleSheet.create({
  title: {
    position: 'absolute',
    top: 0,
    left: 60,
    height: APPBAR_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
  },
});
