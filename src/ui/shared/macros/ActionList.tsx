/*
 * Lays out one row per action in a scrolling list, with a button below it that removes them all.
 * The rows come in the order that actionsOuterToInner gives, not necessarily that of the value
 * passed in. The list keeps no copy of the actions: both kinds of removal go to the host, and the
 * rows follow from the next value.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { useSafeAreaInsets } from '@/platform/safeArea';
import type { MacroAction } from '@/shared/records/macro';
import { actionsOuterToInner } from '@/shared/utils/automationActions';
import { Button } from '../buttons/Button';
import { deepMemo } from '../deepMemo';
import { ActionItem } from './ActionItem';

interface Props {
  value?: readonly MacroAction[] | null;
  /**
   * Called straight from the button, without dismiss, which only the single rows use.
   */
  onRemoveAllActions: () => void;
  onRemoveAction: (type: string) => void;
  dismiss: () => void;
}

/** The actions that go out with a text; each can be removed, or all of them. */
export const ActionList = deepMemo(({ value, onRemoveAllActions, onRemoveAction, dismiss }: Props) => {
  const intl = useIntl();
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={styles.column}>
      <ScrollView style={styles.list}>
        {actionsOuterToInner(value).map((entry, index) => (
          <ActionItem
            // biome-ignore lint/suspicious/noArrayIndexKey: two actions can be of the same type
            key={`${entry.key}-${index}`}
            value={entry}
            onRemoveAction={onRemoveAction}
            dismiss={dismiss}
          />
        ))}
      </ScrollView>
      <View style={[styles.footer, { paddingBottom: bottom + 16 }]}>
        <Button mode="contained" onPress={onRemoveAllActions}>
          {intl.formatMessage({ id: 'engage.conversationDetail.replyBox.removeAll' })}
        </Button>
      </View>
    </View>
  );
});

/**
 * The list takes the height of its rows and no more, but may shrink and scroll, so a long list
 * does not push the footer out of the column.
 */
const styles = StyleSheet.create({
  column: { flexShrink: 1, minHeight: 0 },
  list: { flexGrow: 0, flexShrink: 1 },
  footer: { paddingHorizontal: 16, paddingTop: 8 },
});
