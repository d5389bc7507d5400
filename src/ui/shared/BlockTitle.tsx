import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from './buttons/Button';
import { deepMemo } from './deepMemo';
import { TlWebIcon } from './icon/TlWebIcon';
import { Text } from './Text';

interface Props {
  /** A glyph name or an element. */
  left?: ReactNode;
  title?: ReactNode;
  /** The label of a compact button, or an element. */
  right?: ReactNode;
  compact?: boolean;
  onRightAction?: () => void;
}

/** The heading of a block of a form. */
export const BlockTitle = deepMemo(({ left, title, right, compact = false, onRightAction }: Props) => {
  return (
    <View style={[styles.row, !compact && styles.full]}>
      {typeof left === 'string' ? <TlWebIcon name={left} size={compact ? 20 : 24} /> : left}
      {typeof title === 'string' ? (
        <Text
          variant={compact ? 'titleSmall' : 'titleMedium'}
          numberOfLines={3}
          accessibilityRole="header"
          style={styles.title}
        >
          {title}
        </Text>
      ) : (
        <View style={styles.title}>{title}</View>
      )}
      {typeof right === 'string' ? (
        <Button compact onPress={onRightAction} style={styles.action}>
          {right}
        </Button>
      ) : (
        right
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  // In large text on a small phone, the button goes below: either of both would break inside of its word.
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    justifyContent: 'flex-end',
    columnGap: 12,
  },
  full: { minHeight: 48, paddingHorizontal: 16 },
  title: { flex: 1, minWidth: '35%' },
  action: { flexShrink: 1 },
});
