import { StyleSheet, View, type ViewProps } from 'react-native';
import { deepMemo } from '@/ui/shared/deepMemo';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { useTheme } from '@/ui/shared/theme/useTheme';

const STARS = [1, 2, 3, 4, 5];

export const StarRating = deepMemo(({ rating, style, ...rest }: ViewProps & { rating: number }) => {
  const { colors } = useTheme();
  return (
    <View accessible accessibilityLabel={`${rating}/5`} {...rest} style={[styles.row, style]}>
      {STARS.slice(0, Math.max(0, rating)).map((star) => (
        <TlWebIcon key={star} name="star-rating-filled" size={16} color={colors.starRating} />
      ))}
    </View>
  );
});

const styles = StyleSheet.create({ row: { flexDirection: 'row' } });
