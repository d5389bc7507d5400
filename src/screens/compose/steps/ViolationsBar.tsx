import { StyleSheet } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { Growing } from '@/ui/shared/page/Growing';
import { Text } from '@/ui/shared/Text';
import { Touchable } from '@/ui/shared/Touchable';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { useComposePageViolations } from '../form/ComposePageProvider';

/** Says that the post breaks a rule, and leads to what is wrong. */
export const ViolationsBar = ({ onShowViolations }: { onShowViolations: () => void }) => {
  const violations = useComposePageViolations();
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  if (!violations?.length) return null;
  const color = colors.warnSecondary;
  return (
    <Growing>
      <Touchable
        role="button"
        onPress={onShowViolations}
        style={[styles.bar, { backgroundColor: colors.warnSecondaryContainer }]}
      >
        <TlWebIcon name="warning-outline" size={16} color={color} />
        <Text variant="labelSmall" style={[styles.title, { color }]}>
          {formatMessage({ id: 'createPostPage.violationsBar.title' })}
        </Text>
        <TlWebIcon name="navigate-next" size={16} color={color} />
      </Touchable>
    </Growing>
  );
};

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44, paddingHorizontal: 16 },
  title: { flex: 1 },
});
