import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Surface } from 'react-native-paper';

interface Props {
  children?: ReactNode;
  elevation?: 0 | 1 | 2 | 3 | 4 | 5;
  style?: StyleProp<ViewStyle>;
}

/** A raised block of content. */
export const Card = ({ children, elevation = 1, style }: Props) => (
  <Surface elevation={elevation} style={[styles.card, style]}>
    {children}
  </Surface>
);

const styles = StyleSheet.create({ card: { borderRadius: 12 } });
