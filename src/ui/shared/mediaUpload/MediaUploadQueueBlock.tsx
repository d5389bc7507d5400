import { type Ref, useImperativeHandle } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { deepMemo } from '../deepMemo';
import { FlatList } from '../list/FlatList';
import { Item } from './Item';
import { MediaUploadQueueProvider } from './MediaUploadQueueContext';
import { type MediaUploadQueueContainer, useMediaUploadQueueContainer } from './useMediaUploadQueueContainer';

interface Props {
  ref?: Ref<MediaUploadQueueContainer>;
  /** Whatever is picked for a record ends there, also when the member has moved on. */
  recordId?: string;
  style?: StyleProp<ViewStyle>;
  itemContainerStyle?: StyleProp<ViewStyle>;
}

/** The uploads of a record as a row of tiles; nothing while there are none. */
export const MediaUploadQueueBlock = deepMemo(({ ref, recordId, style, itemContainerStyle }: Props) => {
  const container = useMediaUploadQueueContainer(recordId);
  useImperativeHandle(ref, () => container, [container]);
  return (
    <MediaUploadQueueProvider {...container}>
      {container.queue.length > 0 && (
        <FlatList
          horizontal
          style={style}
          data={container.queue}
          keyExtractor={({ nextId }) => String(nextId)}
          renderItem={({ item }) => (
            <View style={itemContainerStyle}>
              <Item value={item} onRetry={container.retryUpload} onCancel={container.cancelUpload} />
            </View>
          )}
        />
      )}
    </MediaUploadQueueProvider>
  );
});
