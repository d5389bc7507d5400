import { StyleSheet, View } from 'react-native';
import { drafts } from '@/core/drafts/drafts';
import { useUnrunMacro } from '@/core/drafts/useDraft';
import { useIntl } from '@/i18n/useIntl';
import type { ActionType } from '@/shared/constants/ActionConstants';
import type { NoteMacro } from '@/shared/records/draft';
import { Button } from '@/ui/shared/buttons/Button';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';

interface Props {
  conversationId: string;
  onRun: (macro: NoteMacro) => void;
}

/** Tells that the macro of a note may not have run, as when the app was closed in between. The member decides. */
export const UnrunMacro = ({ conversationId, onRun }: Props) => {
  const { formatList, formatMessage } = useIntl();
  const { colors } = useTheme();
  const macro = useUnrunMacro(conversationId);
  if (!macro) return null;
  const types = [...new Set(macro.actions.map(({ type }) => type as ActionType))];
  const titles = types.map((type) =>
    formatMessage({ id: 'engage.conversationDetail.replyBox.action' }, { type }),
  );
  return (
    <View style={{ backgroundColor: colors.warnSecondaryContainer }}>
      <Text variant="bodySmall" accessibilityLiveRegion="polite" style={styles.text}>
        {formatMessage({ id: 'engage.unrunMacro.description' }, { actions: formatList(titles) })}
      </Text>
      <View style={styles.buttons}>
        <Button onPress={() => drafts.noteOf(conversationId).forget(macro)}>
          {formatMessage({ id: 'engage.unrunMacro.dismiss' })}
        </Button>
        <Button onPress={() => onRun(macro)}>{formatMessage({ id: 'engage.unrunMacro.run' })}</Button>
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  text: { paddingTop: 12, paddingHorizontal: 16 },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', paddingHorizontal: 4 },
});
