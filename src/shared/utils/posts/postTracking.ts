import type { SocialNetwork } from '@/shared/constants/EntityConstants';
import type { PostContentOf, PublishPost } from '@/shared/records/publishPost';
import { definedFields } from '../presentFields';

const mediaCountOf = ({ type, content, stories, twitterThreads }: PublishPost): number => {
  if (type === 'post') return content?.medias?.length ?? 0;
  if (type === 'twitterThreads') return twitterThreads?.posts?.[0]?.content?.medias?.length ?? 0;
  return stories?.stories?.length ?? 0;
};

const describePost = (post: PublishPost) =>
  definedFields({
    schedulerType: post.scheduler?.type ?? 'NOW',
    publishComposerType: post.type,
    isDraft: post.isDraft,
    isTagged: Boolean(post.taggings?.length),
    mediaCount: mediaCountOf(post),
    watchers: post.watchers?.length ?? 0,
    customFields: Object.keys(post.customFields ?? {}).length > 0,
    internalTitle: Boolean(post.name),
    approvalType: post.approval?.type,
    threadPartsCount: post.twitterThreads?.posts?.length,
    storiesCount: post.stories?.stories?.length,
  });

const describeContents = (posts: readonly PublishPost[]) => {
  const contents = posts.map(({ content }) => content ?? {});
  const some = (test: (content: PostContentOf<unknown>) => unknown) =>
    contents.some((content) => Boolean(test(content)));
  return {
    firstComment: some(({ fComment }) => fComment?.text),
    link: some(({ link }) => link),
    urlShortener: some(({ linkTrackingContext }) => linkTrackingContext?.shortenDomain),
    urlParams: some(({ linkTrackingContext }) => linkTrackingContext?.urlParams?.length),
    videoTitle: some(({ title }) => title),
    videoDescription: some(({ videoDescription }) => videoDescription),
    videoSubtitleCount: Math.max(...contents.map(({ medias }) => medias?.[0]?.subtitles?.length ?? 0)),
  };
};

/** What analytics learns of the posts that one submission created: counts and choices, never their contents. */
export const buildPublishPostTrackingProps = (posts: readonly [PublishPost, ...PublishPost[]]) => {
  const of = (network: SocialNetwork) => posts.filter(({ channel }) => channel?.network === network);
  const facebook = of('facebook')[0]?.content?.facebookOptions;
  const instagram = of('instagram')[0]?.content?.instagramOptions;
  return {
    ...describePost(posts[0]),
    ...describeContents(posts),
    socialProfilesCount: posts.length,
    facebookCount: of('facebook').length,
    instagramCount: of('instagram').length,
    linkedInCount: of('linkedin').length,
    pinterestCount: of('pinterest').length,
    twitterCount: of('twitter').length,
    youTubeCount: of('youtube').length,
    tikTokCount: of('tiktok').length,
    threadsCount: of('threads').length,
    gmbCount: of('gmb').length,
    fbBoosting: Boolean(facebook?.boosting),
    fbTargeting: Boolean(facebook?.targeting),
    fbSponsor: Boolean(facebook?.sponsor),
    fbLocation: Boolean(facebook?.location),
    igBoosting: Boolean(instagram?.boosting),
    igLocation: Boolean(instagram?.location),
    liTargeting: Boolean(of('linkedin')[0]?.content?.linkedInOptions?.targeting),
    thLocation: Boolean(of('threads')[0]?.content?.threadsOptions?.location),
  };
};

export type PublishPostTrackingProps = ReturnType<typeof buildPublishPostTrackingProps>;
