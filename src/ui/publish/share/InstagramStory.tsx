import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { PostStoryItem, PublishPost } from '@/shared/records/publishPost';
import { getMediaAttachments } from '@/shared/utils/attachments';
import { Divider } from '@/ui/shared/Divider';
import { deepMemo } from '@/ui/shared/deepMemo';
import { PageIcon } from '@/ui/shared/icon/PageIcon';
import { FlatList } from '@/ui/shared/list/FlatList';
import { Text } from '@/ui/shared/Text';
import { InstagramStoryItem } from './InstagramStoryItem';

interface Props {
  value: PublishPost;
  /** Receives the text of a note that the member wants to copy. */
  noteItemCopied: (text: string) => void;
}

const toKey = ({ media }: PostStoryItem, index: number) => `${media?.id} ${index}`;

/** The frames of a story, each with what its author wants written or linked on it. */
export const InstagramStory = deepMemo(({ value, noteItemCopied }: Props) => {
  const { channel, content, stories } = value;
  const frames = useMemo(() => (stories?.stories ?? []).filter(({ media }) => media), [stories]);
  const attachments = useMemo(() => getMediaAttachments(content?.attachments), [content]);
  return (
    <FlatList
      data={frames}
      keyExtractor={toKey}
      renderItem={({ item }) => (
        <InstagramStoryItem
          item={item}
          attachment={attachments.find(({ media }) => media?.mediaId === item.media?.id)}
          noteItemCopied={noteItemCopied}
        />
      )}
      ItemSeparatorComponent={Divider}
      ListHeaderComponent={
        <>
          <View style={styles.channel}>
            <PageIcon icon={channel?.icon} size={36} />
            <Text variant="titleMedium" numberOfLines={1} style={styles.name}>
              {channel?.name}
            </Text>
          </View>
          <Divider />
        </>
      }
    />
  );
});

const styles = StyleSheet.create({
  channel: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16 },
  name: { flex: 1 },
});
