/*
 * Draws one action as a row that doubles as the anchor of its own bottom sheet. Pressing the row
 * opens that sheet, whose single button asks the host to remove the action. Nothing is stored
 * here: the entry arrives as a key and a value, the key serves as the action's type, and title,
 * icon and badge are all worked out from these on each render. Removal leaves through the two
 * callbacks, so the row disappears only when the host passes a list without it.
 */
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { useSafeAreaInsets } from '@/platform/safeArea';
import {
  type ActionEntry,
  actionBadgeValue,
  actionTypeHasData,
  canShowActionBadge,
  getActionIcon,
} from '@/shared/utils/automationActions';
import { Badge } from '../Badge';
import { Button } from '../buttons/Button';
import { deepMemo } from '../deepMemo';
import { TlWebIcon } from '../icon/TlWebIcon';
import { ListItem } from '../list/ListItem';
import { BottomSheetV2 } from '../sheet/BottomSheetV2';
import { useActionTypeTitle } from './useActionTypeTitle';

interface Props {
  value: ActionEntry;
  /**
   * Gets the type alone, neither the value nor the place of the row in its list.
   */
  onRemoveAction: (type: string) => void;
  /** Closes the sheet in which the row stands. */
  dismiss: () => void;
}

/** One action that goes out with a text, and the sheet that removes it. */
export const ActionItem = deepMemo(({ value: { key: type, value }, onRemoveAction, dismiss }: Props) => {
  const intl = useIntl();
  const { bottom } = useSafeAreaInsets();
  const title = useActionTypeTitle(type).trim();
  const icon = getActionIcon(type);
  // Both tests must pass: the type has to be one that carries data, and this value has to be one
  // that a badge can show.
  const hasBadge = actionTypeHasData(type) && canShowActionBadge(type, value);
  return (
    <BottomSheetV2
      title={title}
      anchor={(open) => (
        <ListItem
          title={title}
          titleNumberOfLines={2}
          left={(slot) => icon && <TlWebIcon {...slot} name={icon} />}
          right={(slot) => (
            <View style={styles.right}>
              {hasBadge && <Badge size="md" value={actionBadgeValue(type, value, true)} />}
              <TlWebIcon {...slot} name="navigate-next" />
            </View>
          )}
          onPress={open}
        />
      )}
    >
      <View style={[styles.sheet, { paddingBottom: bottom + 16 }]}>
        <Button
          mode="contained"
          onPress={() => {
            // Closes the sheet around the row first, then tells the host to remove the action.
            dismiss();
            onRemoveAction(type);
          }}
        >
          {intl.formatMessage({ id: 'engage.conversationDetail.replyBox.removeAction' })}
        </Button>
      </View>
    </BottomSheetV2>
  );
});

const styles = StyleSheet.create({
  right: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  sheet: { paddingHorizontal: 16, paddingTop: 8 },
});
