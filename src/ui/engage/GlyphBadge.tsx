import { StyleSheet, View } from 'react-native';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { useTheme } from '@/ui/shared/theme/useTheme';

interface Props {
  /** Without a glyph the badge is empty. */
  name?: string;
  color?: string;
  accessibilityLabel?: string;
}

/** What happened to a message, as a small chip in the line under it. */
export const GlyphBadge = ({ name, color, accessibilityLabel }: Props) => {
  const { colors } = useTheme();
  return (
    <View style={[styles.badge, { backgroundColor: colors.secondaryContainer }]}>
      {name && <TlWebIcon name={name} size={16} color={color} accessibilityLabel={accessibilityLabel} />}
    </View>
  );
};

const styles = StyleSheet.create({
  badge: {
    minWidth: 32,
    paddingVertical: 2,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
