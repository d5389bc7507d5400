import { StyleSheet } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { Button } from '@/ui/shared/buttons/Button';
import { deepMemo } from '@/ui/shared/deepMemo';

export const CreatePostButton = deepMemo(({ onPress }: { onPress: () => void }) => {
  const { formatMessage } = useIntl();
  return (
    <Button mode="contained" icon="add" onPress={onPress} style={styles.button}>
      {formatMessage({ id: 'compose.createPost' })}
    </Button>
  );
});

const styles = StyleSheet.create({ button: { marginRight: 8 } });
