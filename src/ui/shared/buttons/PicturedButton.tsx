import { StyleSheet, View } from 'react-native';
import { Text } from '../Text';
import { useTheme } from '../theme/useTheme';

interface Props {
  isContained?: boolean;
  children: string;
}

/**
 * A button that the network's readers can press. Here it is a picture, and leaves touches to what is around it.
 * Unlike a real one it shows all of a long label: whoever decides on a poll has to read its answers.
 */
export const PicturedButton = ({ isContained = false, children }: Props) => {
  const { colors } = useTheme();
  return (
    <View
      style={[
        styles.button,
        isContained
          ? { backgroundColor: colors.primary, borderColor: colors.primary, alignSelf: 'flex-start' }
          : { borderColor: colors.outline },
      ]}
    >
      <Text
        variant="labelLarge"
        style={[styles.label, { color: isContained ? colors.onPrimary : colors.primary }]}
      >
        {children}
      </Text>
    </View>
  );
};

const styles = StyleSheet.create({
  button: {
    minHeight: 44,
    minWidth: 64,
    justifyContent: 'center',
    paddingVertical: 10,
    paddingHorizontal: 24,
    borderWidth: 1,
    borderRadius: 23,
  },
  label: { textAlign: 'center' },
});
