/*
 * Provides radio buttons that work in a group or alone. The group shares its value and its
 * callback through a context; an item compares its own value with that, draws the ring and leaves
 * the row itself to `ChoiceRow`. The choice lives with the group's parent.
 */
import { createContext, type ReactNode, useContext } from 'react';
import { StyleSheet, View } from 'react-native';
import { ChoiceRow, type ChoiceRowProps } from './ChoiceRow';
import { useTheme } from './theme/useTheme';

interface Group {
  value?: string | null;
  onValueChange?: (value: string) => void;
}

/**
 * Null outside of a group: an item there relies on `status` and its own `onPress`.
 */
const GroupContext = createContext<Group | null>(null);

/** Checks the item whose value equals the group's and reports the value of a pressed one. */
export const RadioButtonGroup = ({ value, onValueChange, children }: Group & { children?: ReactNode }) => (
  <GroupContext.Provider value={{ value, onValueChange }}>
    <View accessibilityRole="radiogroup">{children}</View>
  </GroupContext.Provider>
);

interface RadioButtonItemProps extends ChoiceRowProps {
  value: string;
  /** Outside of a group. */
  status?: 'checked' | 'unchecked';
}

export const RadioButtonItem = ({ value, status, onPress, ...rest }: RadioButtonItemProps) => {
  const { colors } = useTheme();
  const group = useContext(GroupContext);
  // `status` wins over the group: 'unchecked' stays unchecked even when the values are equal.
  const isChecked = status ? status === 'checked' : group?.value === value;
  const color = rest.disabled
    ? colors.onSurfaceDisabled
    : isChecked
      ? colors.primary
      : colors.onSurfaceVariant;
  return (
    <ChoiceRow
      {...rest}
      role="radio"
      checked={isChecked}
      onPress={() => {
        // The item's own handler runs before the group hears of the value, also when the item is
        // already checked.
        onPress?.();
        group?.onValueChange?.(value);
      }}
      mark={
        <View style={[styles.ring, { borderColor: color }]}>
          {isChecked && <View style={[styles.dot, { backgroundColor: color }]} />}
        </View>
      }
    />
  );
};

const styles = StyleSheet.create({
  ring: {
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: 10,
  },
  dot: { width: 10, height: 10, borderRadius: 5 },
});
