import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { Text } from '../Text';
import { Touchable, type TouchableProps } from '../Touchable';
import { useTheme } from '../theme/useTheme';

export interface ListSlotProps {
  color: string;
  style: StyleProp<ViewStyle>;
}

export interface ListItemProps extends Omit<TouchableProps, 'children' | 'style'> {
  title?: ReactNode;
  description?: ReactNode;
  left?: (props: ListSlotProps) => ReactNode;
  right?: (props: ListSlotProps) => ReactNode;
  titleStyle?: StyleProp<TextStyle>;
  descriptionStyle?: StyleProp<TextStyle>;
  titleNumberOfLines?: number;
  descriptionNumberOfLines?: number;
  /** The touch feedback follows the row's rounded ends. */
  borderless?: boolean;
  style?: StyleProp<ViewStyle>;
}

const isPlainText = (content: ReactNode) => typeof content === 'string' || typeof content === 'number';

/** One row of a list; a control only when it can be pressed. */
export const ListItem = ({
  title,
  description,
  left,
  right,
  titleStyle,
  descriptionStyle,
  titleNumberOfLines = 1,
  descriptionNumberOfLines = 2,
  borderless,
  disabled,
  style,
  ...rest
}: ListItemProps) => {
  const { colors } = useTheme();
  const color = disabled ? colors.onSurfaceDisabled : colors.onSurfaceVariant;
  return (
    <Touchable {...rest} disabled={disabled} style={[styles.row, borderless && styles.borderless, style]}>
      {left?.({ color, style: styles.slot })}
      <View style={styles.texts}>
        {isPlainText(title) ? (
          <Text
            variant="bodyLarge"
            numberOfLines={titleNumberOfLines}
            style={[{ color: disabled ? color : colors.onSurface }, titleStyle]}
          >
            {title}
          </Text>
        ) : (
          title
        )}
        {isPlainText(description) && description !== '' ? (
          <Text
            variant="bodyMedium"
            numberOfLines={descriptionNumberOfLines}
            style={[{ color }, descriptionStyle]}
          >
            {description}
          </Text>
        ) : (
          description
        )}
      </View>
      {right?.({ color, style: styles.slot })}
    </Touchable>
  );
};

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    minHeight: 48,
    paddingVertical: 8,
    paddingHorizontal: 16,
  },
  borderless: { overflow: 'hidden' },
  texts: { flex: 1 },
  slot: {},
});
