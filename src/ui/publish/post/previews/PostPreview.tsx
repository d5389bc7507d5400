import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Item } from './Item';
import type { PreviewPost } from './previewPost';

/** One or more posts, each as its network will show it. */
export const PostPreview = deepMemo(({ value }: { value: PreviewPost | readonly PreviewPost[] }) => {
  const posts = useMemo(() => [value].flat() as PreviewPost[], [value]);
  return (
    <View style={styles.column}>
      {posts.map((post, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the preview of an unsaved post has no other name
        <Item key={index} value={post} />
      ))}
    </View>
  );
});

const styles = StyleSheet.create({ column: { gap: 16 } });
