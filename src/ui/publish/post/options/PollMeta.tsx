/*
 * Draws the line below a poll: the zero votes, the remaining time if a duration is given, and for
 * LinkedIn a link-like text for the results. Each later part brings its own leading dot, so none
 * is left dangling when a part is missing.
 */
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { PostPoll } from '@/shared/records/networkOptions';
import { getFormattedPollDuration } from '@/shared/utils/posts/postPreviews';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';

interface Props extends Pick<PostPoll, 'duration'> {
  socialNetwork: 'twitter' | 'linkedin';
}

/** The votes of a poll, and the time that is left for more. */
export const PollMeta = deepMemo(({ socialNetwork, duration }: Props) => {
  const intl = useIntl();
  const { colors } = useTheme();
  // The test is for a number rather than for truth, so a duration of 0 still reaches the
  // formatter. The result is either a finished string, shown as it is, or parts for the message: 1
  // day, 2 hours and 0 minutes go in as `day` 1, `hour` 2 and `minute` 0.
  const left = typeof duration === 'number' ? getFormattedPollDuration(socialNetwork, duration) : undefined;
  const linkStyle = { color: colors.primary };
  return (
    <View style={styles.row}>
      <Text variant="bodySmall" style={linkStyle}>
        {intl.formatMessage({ id: 'publish.postPreview.pollPreviewMeta.zeroVotes' })}
      </Text>
      {left && (
        <>
          <Text variant="bodySmall">•</Text>
          <Text variant="bodySmall">
            {typeof left === 'string'
              ? left
              : intl.formatMessage(
                  { id: 'publish.postPreview.pollPreviewMeta.timeLeft' },
                  { day: left.days, hour: left.hours, minute: left.minutes },
                )}
          </Text>
        </>
      )}
      {socialNetwork === 'linkedin' && (
        <>
          <Text variant="bodySmall">•</Text>
          <Text variant="bodySmall" style={linkStyle}>
            {intl.formatMessage({ id: 'publish.postPreview.pollPreviewMeta.viewResults' })}
          </Text>
        </>
      )}
    </View>
  );
});

const styles = StyleSheet.create({ row: { flexDirection: 'row', flexWrap: 'wrap', gap: 4 } });
