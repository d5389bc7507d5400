import { StyleSheet, View } from 'react-native';
import { PaperHelperText } from '@/ui/shared/textInput/PaperHelperText';

interface Props {
  helper: string;
  counter: string;
  type?: 'info' | 'error';
}

/** Under a field with a limit: the limit at the left, how much of it is used at the right. */
export const FieldHints = ({ helper, counter, type }: Props) => (
  <View style={styles.row}>
    <PaperHelperText type={type} style={styles.helper}>
      {helper}
    </PaperHelperText>
    <PaperHelperText type={type}>{counter}</PaperHelperText>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start' },
  helper: { flex: 1 },
});
