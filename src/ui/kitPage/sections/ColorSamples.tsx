import { StyleSheet, View } from 'react-native';
import { Text, type TextVariant } from '@/ui/shared/Text';
import type { ThemeColorRole } from '@/ui/shared/theme/theme';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { Sample, Samples } from '../Samples';

const VARIANTS: TextVariant[] = [
  'headlineMedium',
  'titleLarge',
  'titleMedium',
  'titleSmall',
  'bodyLarge',
  'bodyMedium',
  'bodySmall',
  'labelLarge',
  'labelMedium',
  'labelSmall',
];

/** Text colour on its ground. */
const PAIRS: [ThemeColorRole, ThemeColorRole][] = [
  ['onSurface', 'surface'],
  ['onSurfaceVariant', 'surface'],
  ['primary', 'surface'],
  ['error', 'surface'],
  ['success', 'surface'],
  ['warnSecondary', 'surface'],
  ['starRating', 'surface'],
  ['positiveRecommendation', 'surface'],
  ['negativeRecommendation', 'surface'],
  ['onSurfaceVariant', 'surface1'],
  ['onSurfaceVariant', 'surface2'],
  ['onSurfaceVariant', 'surface3'],
  ['onSurfaceVariant', 'surface5'],
  ['onSurfaceVariant', 'surfaceVariant'],
  ['onPrimary', 'primary'],
  ['primary', 'primaryContainer'],
  ['onPrimaryContainer', 'primaryContainer'],
  ['secondary', 'secondaryContainer'],
  ['onError', 'error'],
  ['error', 'errorContainer'],
  ['onErrorContainer', 'errorContainer'],
  ['success', 'successContainer'],
  ['onWarnSecondary', 'warnSecondary'],
  ['warnSecondary', 'warnSecondaryContainer'],
  ['onWarnSecondaryContainer', 'warnSecondaryContainer'],
  ['onSurfaceVariant', 'warnSecondaryContainer'],
  ['primary', 'warnSecondaryContainer'],
  ['inverseOnSurface', 'inverseSurface'],
];

export const ColorSamples = () => {
  const { colors } = useTheme();
  return (
    <Samples>
      <Sample title="Type scale">
        {VARIANTS.map((variant) => (
          <Text key={variant} variant={variant}>
            {`${variant} 返信を送る`}
          </Text>
        ))}
      </Sample>
      <Sample title="Text colours on their grounds">
        {PAIRS.map(([text, ground]) => (
          <View key={text + ground} style={[styles.ground, { backgroundColor: colors[ground] }]}>
            <Text testID="pair" style={{ color: colors[text] }}>{`${text} on ${ground}`}</Text>
          </View>
        ))}
      </Sample>
    </Samples>
  );
};

const styles = StyleSheet.create({ ground: { padding: 8, borderRadius: 4 } });
