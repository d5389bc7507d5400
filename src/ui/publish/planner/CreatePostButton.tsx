import { StyleSheet } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { Button } from '@/ui/shared/buttons/Button';
import { IconButton } from '@/ui/shared/buttons/IconButton';
import { deepMemo } from '@/ui/shared/deepMemo';
import { useIsNarrowerThan } from '@/ui/shared/theme/textScale';
import { useTheme } from '@/ui/shared/theme/useTheme';

/** On a narrower screen, the words would leave no room for the title beside them. */
const NARROWEST_WITH_WORDS = 340;

export const CreatePostButton = deepMemo(({ onPress }: { onPress: () => void }) => {
  const { formatMessage } = useIntl();
  const name = formatMessage({ id: 'compose.createPost' });
  const { colors } = useTheme();
  if (useIsNarrowerThan(NARROWEST_WITH_WORDS)) {
    return (
      <IconButton
        icon="add"
        containerColor={colors.primary}
        iconColor={colors.onPrimary}
        accessibilityLabel={name}
        onPress={onPress}
      />
    );
  }
  return (
    <Button
      mode="contained"
      icon="add"
      compact
      onPress={onPress}
      style={styles.button}
      contentStyle={styles.content}
    >
      {name}
    </Button>
  );
});

// Narrower than other buttons: the title beside it needs the room.
const styles = StyleSheet.create({ button: { marginRight: 8 }, content: { paddingHorizontal: 8 } });
