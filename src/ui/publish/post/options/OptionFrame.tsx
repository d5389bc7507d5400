import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { BlockTitle } from '@/ui/shared/BlockTitle';
import { Divider } from '@/ui/shared/Divider';

interface Props {
  /** A glyph name. */
  icon?: string;
  title: string;
  children?: ReactNode;
}

/** One option of a post, set apart from those above it. */
export const OptionFrame = ({ icon, title, children }: Props) => (
  <View style={styles.frame}>
    <Divider />
    <BlockTitle compact left={icon} title={title} />
    {children}
  </View>
);

const styles = StyleSheet.create({ frame: { gap: 8 } });
