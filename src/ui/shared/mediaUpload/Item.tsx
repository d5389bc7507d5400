import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { MediaUploadQueueItem } from '@/shared/utils/media/MediaUploadQueueItem';
import { IconButton } from '../buttons/IconButton';
import { deepMemo } from '../deepMemo';
import { ActivityIndicator } from '../feedback/ActivityIndicator';
import { MediaGridItem } from '../media/MediaGridItem';
import { TransparentOverlay } from '../media/TransparentOverlay';
import { Text } from '../Text';
import { useTheme } from '../theme/useTheme';

interface Props {
  value: MediaUploadQueueItem;
  onRetry: (item: MediaUploadQueueItem) => void;
  onCancel: (item: MediaUploadQueueItem) => void;
}

const getPicture = ({ data }: MediaUploadQueueItem) => {
  if ('asset' in data) return data.asset.uri;
  return 'url' in data ? data.url : undefined;
};

/** A medium on its way to the service. */
export const Item = deepMemo(({ value, onRetry, onCancel }: Props) => {
  const { colors } = useTheme();
  const { formatMessage } = useIntl();
  const [{ uploaded, uploading, failed }, setState] = useState(value);
  useEffect(() => {
    const watching = value.state$.subscribe(([progress, uploaded, uploading, failed]) =>
      setState({ progress, uploaded, uploading, failed } as MediaUploadQueueItem),
    );
    return () => watching.unsubscribe();
  }, [value]);

  const cancel = () => onCancel(value);
  const url = getPicture(value);
  const button = { size: 14, mode: 'contained', containerColor: colors.backdrop } as const;
  return (
    <View>
      {url && value.mediaType ? (
        <MediaGridItem url={url} mediaType={value.mediaType} />
      ) : (
        <Text variant="labelSmall">{formatMessage({ id: 'mediaUploadItem.unsupported' })}</Text>
      )}
      {!uploaded && (uploading || failed) && (
        <TransparentOverlay style={styles.overlay}>
          <View style={styles.row}>
            {uploading ? (
              <ActivityIndicator size={14} />
            ) : (
              <IconButton
                {...button}
                icon="refresh"
                accessibilityLabel={formatMessage({ id: 'mediaUploadItem.retry' })}
                onPress={() => onRetry(value)}
              />
            )}
            <IconButton
              {...button}
              icon="close"
              accessibilityLabel={formatMessage({ id: 'mediaUploadItem.Cancel' })}
              onPress={cancel}
            />
          </View>
        </TransparentOverlay>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  overlay: { position: 'absolute', bottom: 0, left: 0, right: 0, alignSelf: 'stretch' },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', padding: 4 },
});
