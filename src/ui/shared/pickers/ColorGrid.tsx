import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from '@/platform/safeArea';
import { APP_COLORS } from '@/shared/utils/appColors';
import { createPageIconColor } from '@/shared/utils/pageIcon';
import { TOUCH_TARGET } from '../buttons/IconButton';
import { deepMemo } from '../deepMemo';
import { PageIcon } from '../icon/PageIcon';
import { TlWebIcon } from '../icon/TlWebIcon';
import { Touchable } from '../Touchable';

interface Props {
  value?: string | null;
  onChange: (colorName: string) => void;
}

const GAP = 8;

/** All named colours of the app to choose from. */
export const ColorGrid = deepMemo(({ value, onChange }: Props) => {
  const { bottom, left, right } = useSafeAreaInsets();
  const { width } = useWindowDimensions();
  // As many as fit into a row, and the last row begins where the others do.
  const columns = Math.floor((width - left - right - 2 * 16 + GAP) / (TOUCH_TARGET + GAP));
  return (
    <View
      accessibilityRole="radiogroup"
      style={[styles.grid, { width: columns * (TOUCH_TARGET + GAP) - GAP, marginBottom: bottom + 16 }]}
    >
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

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', alignSelf: 'center', gap: GAP },
  cell: {
    width: TOUCH_TARGET,
    height: TOUCH_TARGET,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
  },
  mark: { position: 'absolute' },
});
