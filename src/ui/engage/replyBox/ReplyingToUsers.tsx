import { StyleSheet } from 'react-native';
import { Text } from '@/ui/shared/Text';
import { Touchable } from '@/ui/shared/Touchable';
import { useTheme } from '@/ui/shared/theme/useTheme';

interface Props {
  label: string;
  onPress?: () => void;
}

/** Sums up whom a reply addresses, and opens the list of them. */
export const ReplyingToUsers = ({ label, onPress }: Props) => (
  <Touchable onPress={onPress} style={[styles.line, { backgroundColor: useTheme().colors.surface2 }]}>
    <Text variant="bodySmall" numberOfLines={1}>
      {label}
    </Text>
  </Touchable>
);

const styles = StyleSheet.create({
  line: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 16 },
});
