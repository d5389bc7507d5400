import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { Button } from '@/ui/shared/buttons/Button';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { useComposePage } from '../form/ComposePageProvider';
import { useComposeField } from '../form/useComposeField';

/** Names the chosen channels on which the post will not appear. Their rows in the list take no press. */
export const LostChannelsBar = () => {
  const { lostChannels, postId, submitting } = useComposePage();
  const { value: chosen, onChange } = useComposeField('socialProfiles');
  const { formatMessage, formatList } = useIntl();
  const { colors } = useTheme();
  if (lostChannels.length === 0) return null;
  const removed = formatMessage({ id: 'compose.lostChannels.removed' });
  const names = new Set(lostChannels.map(({ name }) => name ?? removed));
  const takeOut = () => onChange(chosen.filter((id) => !lostChannels.some((lost) => lost.id === id)));
  return (
    <View style={[styles.bar, { backgroundColor: colors.warnSecondaryContainer }]}>
      <Text
        variant="bodySmall"
        accessibilityLiveRegion="polite"
        style={[styles.text, { color: colors.warnSecondary }]}
      >
        {formatMessage({ id: 'compose.lostChannels.message' }, { profilesList: formatList([...names]) })}
      </Text>
      {/* An edited post keeps its channel. */}
      {!postId && (
        <Button disabled={submitting} onPress={takeOut}>
          {formatMessage({ id: 'compose.lostChannels.takeOut' })}
        </Button>
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 44,
    paddingLeft: 16,
    paddingRight: 4,
  },
  text: { flex: 1, paddingVertical: 8 },
});
