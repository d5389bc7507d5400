import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

/** Keeps the questions of a network apart, so that each answer belongs to its own heading. */
export const Blocks = ({ children }: { children: ReactNode }) => (
  <View style={styles.blocks}>{children}</View>
);

const styles = StyleSheet.create({ blocks: { gap: 12 } });
