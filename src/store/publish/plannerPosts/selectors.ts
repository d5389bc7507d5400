import type { MediaEntity } from '@/shared/records/media';
import type {
  PostContentOf,
  PostStoryItemOf,
  PublishPost,
  StoredPublishPost,
} from '@/shared/records/publishPost';
import { getGroupPostsByDate } from '@/shared/utils/posts/postSchedule';
import { type EntityMap, entitiesOf, entityOf } from '@/store/core/entityAdapter';
import { BaseEntitySelectors, type RootSelector } from '@/store/core/selectors';
import { createJoinedWithMedias } from '../medias/joinedWithMedias';
import type { MediasSelectors } from '../medias/selectors';
import type { PlannerPostsState } from './reducer';

const NONE: Readonly<Record<string, true>> = {};

type Medias = EntityMap<MediaEntity>;

const mediaIdsOf = ({ content, stories, twitterThreads }: StoredPublishPost) => {
  const ids: (string | null)[] = content?.medias ?? [];
  if (!stories && !twitterThreads) return ids;
  return [
    ...ids,
    ...(stories?.stories ?? []).map(({ media }) => media),
    ...(twitterThreads?.posts ?? []).flatMap((part) => part.content?.medias ?? []),
  ];
};

const contentWithMedias = (
  { medias: ids, ...content }: PostContentOf<string>,
  medias: Medias,
): PostContentOf<MediaEntity> => (ids ? { ...content, medias: entitiesOf(medias, ids) } : content);

const withMedias = (post: StoredPublishPost, medias: Medias): PublishPost => {
  const { content, stories, twitterThreads } = post;
  const joined = { ...post } as PublishPost;
  if (content) joined.content = contentWithMedias(content, medias);
  // Posts of other types hold these as they came: a list or a content may be missing.
  if (stories) {
    const toFrame = (frame: PostStoryItemOf<string>) => ({
      ...frame,
      media: entityOf(medias, frame.media) ?? null,
    });
    joined.stories = { stories: (stories.stories ?? []).map(toFrame) };
  }
  if (twitterThreads) {
    const toPart = (part: { content: PostContentOf<string> }) => ({
      ...part,
      content: contentWithMedias(part.content ?? {}, medias),
    });
    joined.twitterThreads = { posts: (twitterThreads.posts ?? []).map(toPart) };
  }
  return joined;
};

/** Hands posts out with their media; the cover of a film stays an id, which `mediasSelectors.mediaById` resolves. */
export class PlannerPostsSelectors extends BaseEntitySelectors<PublishPost, PlannerPostsState> {
  /** Posts by local calendar day. The list of a day stays the same until one of its posts changes. */
  readonly groupByDate: RootSelector<Record<string, PublishPost[]>>;

  /** Posts that may be gone by now, until they are read again. */
  readonly staleIds = this.cs([this.state], ({ staleIds }) => staleIds ?? NONE);

  constructor(state: RootSelector<PlannerPostsState>, medias: MediasSelectors) {
    super(
      state,
      createJoinedWithMedias((root) => state(root)?.entities, medias.entities, mediaIdsOf, withMedias),
    );
    let earlier: Record<string, PublishPost[]> = {};
    const keepUnchanged = (day: string, posts: PublishPost[]) => {
      const known = earlier[day];
      return known?.length === posts.length && posts.every((post, i) => post === known[i]) ? known : posts;
    };
    // After a flight, posts lie on other days.
    const zoneOffset = () => new Date().getTimezoneOffset();
    this.groupByDate = this.cs([this.all, zoneOffset], (posts) => {
      const days = Object.entries(getGroupPostsByDate(posts));
      earlier = Object.fromEntries(days.map(([day, ofDay]) => [day, keepUnchanged(day, ofDay)]));
      return earlier;
    });
  }

  read(id: string | undefined) {
    return this.cs([this.state], ({ reads = {} }) => entityOf(reads, id));
  }

  isStale(id: string) {
    return this.cs([this.staleIds], (staleIds) => entityOf(staleIds, id) ?? false);
  }

  byPostGroupId(postGroupId: string | undefined) {
    if (!postGroupId) return () => this.EMPTY_ARRAY;
    return this.itemsByMap((post) => post.type === 'post' && post.postGroupId === postGroupId);
  }
}
