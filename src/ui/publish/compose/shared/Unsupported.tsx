import { StyleSheet } from 'react-native';
import { Caption } from '@/ui/shared/Caption';
import { deepMemo } from '@/ui/shared/deepMemo';
import type { TextProps } from '@/ui/shared/Text';

/** Tells that the post carries an option which cannot be set on a phone. */
export const Unsupported = deepMemo(({ style, ...rest }: TextProps) => (
  <Caption {...rest} style={[styles.text, style]} />
));

const styles = StyleSheet.create({ text: { paddingHorizontal: 16, paddingBottom: 8 } });
