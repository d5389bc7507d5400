import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { showAlert } from '@/platform/alert';
import type { PostDecision } from '@/shared/records/postDecision';
import type { PublishPost } from '@/shared/records/publishPost';
import type { Story } from '@/shared/records/story';
import { Button } from '@/ui/shared/buttons/Button';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { useReadPress } from './useReadPress';

interface Props {
  value: PublishPost;
  /** Tells what went wrong. */
  failedStory?: Story;
  onRetryNow: (postId: string) => void;
  /** The decision that is on its way. */
  deciding?: PostDecision;
  /** False while another page lies over this one. */
  isInFront?: boolean;
}

/** Why a post is not out although it should be. */
export const NoticeBar = deepMemo(({ value, failedStory, onRetryNow, deciding, isInFront }: Props) => {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  const whenRead = useReadPress(value, isInFront);
  const { id, state, scheduleTimeHasPassed, permission } = value;
  const bar = [styles.bar, { backgroundColor: colors.errorContainer }];
  const title = { color: colors.error };

  if (scheduleTimeHasPassed) {
    return (
      <View style={bar}>
        <Text style={[styles.centered, title]}>
          {formatMessage({ id: 'publish.postDetail.scheduledTimePassed' })}
        </Text>
      </View>
    );
  }
  if (state !== 'FAILED') return null;

  const ask = () =>
    showAlert({
      title: formatMessage({ id: 'publish.postDetail.retryNowAlert.title' }),
      buttons: [
        { text: formatMessage({ id: 'cancel' }), style: 'cancel' },
        {
          text: formatMessage({ id: 'publish.postDetail.retryNowAlert.retry' }),
          style: 'default',
          onPress: () => onRetryNow(id),
        },
      ],
      cancelable: true,
    });
  return (
    <View style={bar}>
      <Text variant="bodyLarge" style={title}>
        {formatMessage({ id: 'publish.postDetail.failedToPublish' })}
      </Text>
      {failedStory?.text ? <Text style={{ color: colors.onErrorContainer }}>{failedStory.text}</Text> : null}
      {permission?.canSendNow && (
        <Button
          mode="outlined"
          textColor={colors.error}
          loading={deciding === 'sendNow'}
          disabled={!!deciding}
          {...whenRead(ask)}
          style={styles.retry}
        >
          {formatMessage({ id: 'publish.postDetail.retryNow' })}
        </Button>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  bar: { padding: 16, gap: 8 },
  centered: { textAlign: 'center' },
  retry: { alignSelf: 'flex-start' },
});
