/*
 * Fills one list with a thousand posts, to see how it scrolls and how it copes with a change to a
 * single row. The posts are made once at module load by cycling through the sample contents,
 * networks and option posts.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { PublishPost } from '@/shared/records/publishPost';
import { PostItem } from '@/ui/publish/post/PostItem';
import { Button } from '@/ui/shared/buttons/Button';
import { FlatList } from '@/ui/shared/list/FlatList';
import { CONTENTS, NETWORKS, OPTION_POSTS, postOn } from './samplePosts';

const contents = Object.values(CONTENTS);
/**
 * Indexes 4, 9, 14 and so on take a ready option post, 200 of the 1000; the others combine a
 * content with a network. Their text starts with the position, so index 0 begins with "1. ".
 */
const POSTS: PublishPost[] = Array.from({ length: 1000 }, (_, index) => {
  const content = contents[index % contents.length]!;
  const post =
    index % 5 === 4
      ? OPTION_POSTS[index % OPTION_POSTS.length]!
      : postOn(NETWORKS[index % NETWORKS.length]!, { ...content, text: `${index + 1}. ${content.text}` });
  // Option posts repeat, so the index replaces their id to keep the list keys unique.
  return { ...post, id: `${index}` };
});

const toId = ({ id }: PublishPost) => id;
/**
 * Defined outside the component, like toId, so a state change doesn't hand the list new functions.
 */
const renderPost = ({ item }: { item: PublishPost }) => (
  <View style={styles.row}>
    <PostItem value={item} showPostStatus />
  </View>
);

/** A thousand posts of every kind, as a planner has them. */
export const PostListSamples = () => {
  const [posts, setPosts] = useState(POSTS);
  // Only the post at index 1 becomes a new object; the other 999 keep their identity, so memoized
  // rows can skip the render.
  const change = () =>
    setPosts((all) => all.map((post, index) => (index === 1 ? { ...post, state: 'SENT' } : post)));
  return (
    <View style={styles.page}>
      <Button onPress={change}>Publish one</Button>
      <FlatList data={posts} keyExtractor={toId} renderItem={renderPost} />
    </View>
  );
};

/**
 * The page must fill its parent so that the list has a bounded height to scroll in.
 */
const styles = StyleSheet.create({ page: { flex: 1 }, row: { paddingVertical: 6, paddingHorizontal: 16 } });
