import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { Button } from '../buttons/Button';
import { IconButton } from '../buttons/IconButton';
import { Text } from '../Text';
import { useTheme } from '../theme/useTheme';

interface Props {
  title: string;
  why: string;
  /** How many others wait behind it. */
  moreCount: number;
  /** Absent when nothing can be opened any more. */
  onOpen?: () => void;
  onClose: () => void;
}

/** Something that failed while the member was at something else. */
export const FailureCard = ({ title, why, moreCount, onOpen, onClose }: Props) => {
  const { formatMessage } = useIntl();
  const { colors, roundness } = useTheme();
  const color = colors.inverseOnSurface;
  return (
    <View
      style={[styles.card, { backgroundColor: colors.inverseSurface, borderRadius: roundness }]}
      accessibilityLiveRegion="polite"
    >
      <View style={styles.text}>
        <Text variant="titleSmall" numberOfLines={2} style={{ color }}>
          {title}
        </Text>
        <Text variant="bodySmall" numberOfLines={3} style={{ color }}>
          {why}
        </Text>
        {moreCount > 0 && (
          <Text variant="labelMedium" style={{ color }}>
            {formatMessage({ id: 'failure.more' }, { count: moreCount })}
          </Text>
        )}
      </View>
      {onOpen && (
        <Button compact textColor={colors.inversePrimary} onPress={onOpen}>
          {formatMessage({ id: 'failure.open' })}
        </Button>
      )}
      <IconButton
        icon="close"
        iconColor={color}
        accessibilityLabel={formatMessage({ id: 'kit.close' })}
        onPress={onClose}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', paddingLeft: 16, paddingVertical: 8, elevation: 6 },
  text: { flex: 1, gap: 2 },
});
