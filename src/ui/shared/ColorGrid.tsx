/*
 * Draws the entries of `APP_COLORS` as a wrapping grid of cells that act as radio buttons. It
 * keeps no choice of its own: a press hands the name to `onChange`, and the mark moves only once
 * the parent passes a new `value`.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { APP_COLORS } from '@/shared/utils/appColors';
import { createPageIconColor } from '@/shared/utils/pageIcon';
import { deepMemo } from './deepMemo';
import { PageIcon } from './PageIcon';
import { TlWebIcon } from './TlWebIcon';
import { Touchable } from './Touchable';

interface Props {
  /**
   * Null, or a name that `APP_COLORS` lacks, leaves the grid without a mark.
   */
  value?: string | null;
  onChange: (colorName: string) => void;
}

/** All named colours of the app to choose from. */
export const ColorGrid = deepMemo(({ value, onChange }: Props) => {
  // Added to the grid's own space: an inset of 34 gives a bottom padding of 50.
  const { bottom } = useSafeAreaInsets();
  return (
    <View accessibilityRole="radiogroup" style={[styles.grid, { paddingBottom: bottom + 16 }]}>
      {APP_COLORS.map(({ name, contrast }) => (
        <Touchable
          key={name}
          accessibilityRole="radio"
          accessibilityLabel={name}
          accessibilityState={{ checked: name === value }}
          aria-checked={name === value}
          onPress={() => onChange(name)}
          style={styles.cell}
        >
          <PageIcon icon={createPageIconColor(name)} size={36} />
          {name === value && (
            <View style={styles.mark}>
              <TlWebIcon name="close-conversation" color={contrast} allowFontScaling={false} />
            </View>
          )}
        </Touchable>
      ))}
    </View>
  );
});

/**
 * `mark` is absolute, so it lies over the icon, centred by the cell, and takes no room beside it.
 */
const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 8, paddingHorizontal: 16 },
  cell: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 12 },
  mark: { position: 'absolute' },
});
