import { StyleSheet } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { Button } from '@/ui/shared/buttons/Button';
import { deepMemo } from '@/ui/shared/deepMemo';

export const CreatePostButton = deepMemo(({ onPress }: { onPress: () => void }) => {
  const { formatMessage } = useIntl();
  return (
    <Button
      mode="contained"
      icon="add"
      compact
      onPress={onPress}
      style={styles.button}
      contentStyle={styles.content}
    >
      {formatMessage({ id: 'compose.createPost' })}
    </Button>
  );
});

// Narrower than other buttons: the title beside it needs the room.
const styles = StyleSheet.create({ button: { marginRight: 8 }, content: { paddingHorizontal: 8 } });
