import type { MediaEntity } from '@/shared/records/media';
import type { PostContentOf, PublishPost, StoredPublishPost } from '@/shared/records/publishPost';
import { isImmutablePostGroupHistory } from '@/shared/utils/posts/postGroups';
import type { EntityMap } from '@/store/core/entityAdapter';
import { mediasActions } from '../medias/actions';
import { normalizeMedias } from '../medias/mediasUtils';

/** Content with ids in place of its media, and without the field where there are none. */
export const normalizePostContent = ({
  medias,
  ...content
}: PostContentOf<MediaEntity>): PostContentOf<string> =>
  medias?.length ? { ...content, medias: medias.map(({ id }) => id) } : content;

const normalizePlannerPost = (post: PublishPost) => {
  const medias = [...(post.content?.medias ?? [])];
  const entity = {
    ...post,
    scheduleTimeHasPassed: post.scheduleTimeHasPassed ?? false,
    ...(post.content && { content: normalizePostContent(post.content) }),
  } as StoredPublishPost;

  // Other types may carry these fields too; there they stay as they came.
  if (post.type === 'stories' && post.stories) {
    const stories = post.stories.stories ?? [];
    medias.push(...stories.flatMap(({ media }) => media ?? []));
    entity.stories = { stories: stories.map((frame) => ({ ...frame, media: frame.media?.id ?? null })) };
  }
  if (post.type === 'twitterThreads' && post.twitterThreads) {
    const posts = post.twitterThreads.posts ?? [];
    // One part that lacks its content must not take the whole planner with it.
    const parts = posts.map((part) => ({ ...part, content: part.content ?? {} }));
    medias.push(...parts.flatMap(({ content }) => content.medias ?? []));
    entity.twitterThreads = {
      posts: parts.map((part) => ({ ...part, content: normalizePostContent(part.content) })),
    };
  }
  return { entity, medias };
};

const addMedias = (medias: MediaEntity[]) =>
  medias.length > 0 ? mediasActions.addMany(normalizeMedias(medias)) : null;

/**
 * What the service sends holds whole media. The store keeps each of them once: dispatch `mediasAction` first,
 * so that every id in a stored post leads to a medium.
 */
export const plannerPostsUtils = {
  extractMediasActionForPost: (post: PublishPost) => {
    const { entity, medias } = normalizePlannerPost(post);
    return { mediasAction: addMedias(medias), entity };
  },

  extractMediasActionForPosts: (posts: readonly PublishPost[]) => {
    const normalized = posts.map(normalizePlannerPost);
    return {
      mediasAction: addMedias(normalized.flatMap(({ medias }) => medias)),
      entities: normalized.map(({ entity }) => entity),
    };
  },

  /** Which posts of a group stay when the group goes, and which go with it. */
  splitPostGroupChildIds: (
    posts: readonly StoredPublishPost[] | EntityMap<StoredPublishPost>,
    postGroupId: string,
  ) => {
    const children = Object.values(posts).filter(
      (post) => post?.type === 'post' && post.postGroupId === postGroupId,
    );
    const idsOf = (isHistory: boolean) =>
      children.filter((post) => isImmutablePostGroupHistory(post) === isHistory).map(({ id }) => id);
    return { immutableHistoryIds: idsOf(true), editablePostIds: idsOf(false) };
  },
};
