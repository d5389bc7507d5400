import { StyleSheet, View } from 'react-native';
import { deepMemo } from '../deepMemo';
import { useTheme } from '../theme/useTheme';

interface Props {
  /** The side of the avatar that it sits on. */
  size: number;
  isOnline?: boolean;
  isAway?: boolean;
}

/** The dot of presence in the corner of an avatar. Nobody is away who is not online. */
export const OnlineIndicator = deepMemo(({ size, isOnline = false, isAway = false }: Props) => {
  const { colors } = useTheme();
  const ring = (size / 4) * 1.25;
  const dot = ring - 2;
  const look = isOnline
    ? { backgroundColor: isAway ? colors.warnSecondary : colors.success }
    : { backgroundColor: colors.background, borderWidth: 1, borderColor: colors.onBackground };
  return (
    <View
      style={[
        styles.ring,
        { width: ring, height: ring, borderRadius: ring / 2, borderColor: colors.background },
      ]}
    >
      <View style={[{ width: dot, height: dot, borderRadius: dot / 2 }, look]} />
    </View>
  );
});

const styles = StyleSheet.create({ ring: { position: 'absolute', right: 0, bottom: 0, borderWidth: 1 } });
