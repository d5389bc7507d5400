import type {
  ComposeFormValue,
  ComposePageValueV1,
  LinkSettingsItem,
  TwitterThreadItem,
} from '@/shared/records/composeValue';
import type { MediaEntity } from '@/shared/records/media';
import type { PostContentOf, PublishPost, PublishPostOf } from '@/shared/records/publishPost';
import { pageIconColorRandom } from '@/shared/utils/pageIcon';
import { isGroupedPost } from '@/shared/utils/posts/postGroups';
import { definedFields } from '@/shared/utils/presentFields';
import { toComposePostApproval } from './approval';
import { toLinkTrackingContext } from './linkExtras';
import { extractFacebookExtras } from './networks/facebook';
import { extractGmbExtras } from './networks/gmb';
import { extractInstagramExtras } from './networks/instagram';
import { extractLinkedInExtras } from './networks/linkedIn';
import { extractPinterestExtras } from './networks/pinterest';
import { extractThreadsExtras } from './networks/threads';
import { extractTikTokExtras } from './networks/tikTok';
import { extractTwitterExtras } from './networks/twitter';
import { extractYouTubeExtras } from './networks/youTube';
import { composeFormExtractSchedulerExtras } from './scheduler';

/** The options of a stored post's network, as the composer keeps them. */
export const composeFormExtractSnExtras = (
  post: PublishPostOf<unknown>,
  network: string | undefined,
): Partial<ComposePageValueV1> & Pick<ComposeFormValue, 'textEntities'> => {
  const content = post.content ?? {};
  const entities = () => ({
    textEntities: (content.textEntities ?? []).filter((entity) => entity.network === network),
  });
  switch (network) {
    case 'facebook':
      return { ...extractFacebookExtras(content), ...entities() };
    case 'gmb':
      return extractGmbExtras(content);
    case 'instagram':
      return extractInstagramExtras(post);
    case 'linkedin':
      return { ...extractLinkedInExtras(content), ...entities() };
    case 'pinterest':
      return extractPinterestExtras(post);
    case 'twitter':
      return extractTwitterExtras(content);
    case 'youtube':
      return extractYouTubeExtras(content);
    case 'tiktok':
      return extractTikTokExtras(post);
    case 'threads':
      return extractThreadsExtras(content);
    default:
      return {};
  }
};

/** What a form takes from a stored post. */
export const composeExtractValueFromContent = <Media>(content: PostContentOf<Media>) =>
  definedFields({
    text: content.text,
    formattedText: content.formattedText,
    medias: content.medias,
    fComment: content.fComment,
    link: content.link,
    linkTrackingContext: content.linkTrackingContext,
    title: content.title,
    videoDescription: content.videoDescription,
    defaultSubtitleId: content.defaultSubtitleId ?? content.defaultSubtitleMediaId,
  });

const toForm = (content: PostContentOf<MediaEntity> | undefined): ComposeFormValue => {
  const { medias, linkTrackingContext, ...fields } = composeExtractValueFromContent(content ?? {});
  return {
    ...fields,
    ...(linkTrackingContext && { linkTrackingContext: toLinkTrackingContext(linkTrackingContext) }),
    medias: (medias ?? []).map(({ id }) => id),
  };
};

const toThreadItem = (content: PostContentOf<MediaEntity>): TwitterThreadItem => ({
  composeBase: toForm(content),
  ...extractTwitterExtras(content),
});

/**
 * A link's card that a member wrote is no part of the baseline, so that it goes out again: else the service would replace
 * it by the page's own preview.
 */
export const withWrittenCard = (item: LinkSettingsItem): LinkSettingsItem =>
  item.linkSettings?.source === 'custom'
    ? { ...item, baseline: { ...item.linkSettings, title: null, description: null, medias: [] } }
    : item;

const toLinkSettings = (post: PublishPost, isCopy: boolean): LinkSettingsItem[] => {
  const linkSettings = post.content?.linkSettings;
  if (!linkSettings || !post.channel) return [];
  const item = { socialProfileId: post.channel.id, linkSettings, baseline: linkSettings };
  return [isCopy ? withWrittenCard(item) : item];
};

/** A stored post as the composer opens it, to be edited or copied. */
export const toComposeValue = (
  post: PublishPost,
  isCopy: boolean,
  globalForm: ComposeFormValue,
  snForms: ComposePageValueV1['composeFormSn'],
): Partial<ComposePageValueV1> & { mediasToNormalize: MediaEntity[] } => {
  const { channel, content } = post;
  const type = post.type === 'twitterThreads' ? 'twitterThreads' : 'post';
  const posts = type === 'twitterThreads' ? post.twitterThreads?.posts : undefined;
  const parts = (posts ?? []).map((part) => part.content ?? {});
  const form = toForm(content);
  const { textEntities, ...extras } = composeFormExtractSnExtras(post, channel?.network);
  const snForm: ComposeFormValue = {
    ...(channel && snForms[channel.network]),
    ...form,
    textEntities,
    linkSettingsExtras: toLinkSettings(post, isCopy),
  };
  const keepsNoIcon = !isCopy && isGroupedPost({ type, postGroupId: post.postGroupId });
  return definedFields({
    socialProfiles: channel ? [channel.id] : [],
    composeFormGlobal: {
      ...globalForm,
      ...form,
      text: content?.formattedText ?? content?.text ?? globalForm.text,
    },
    composeFormSn: channel ? { [channel.network]: definedFields(snForm) } : {},
    tags: post.tags,
    draft: post.isDraft,
    visibility: post.visibility,
    icon: post.icon ?? (keepsNoIcon ? null : pageIconColorRandom()),
    schedulerExtras: composeFormExtractSchedulerExtras(post),
    watchers: post.watchers,
    type,
    name: post.name,
    customFields: post.customFields,
    twitterThreads: parts.map(toThreadItem),
    approval: toComposePostApproval(post.approval),
    ...extras,
    mediasToNormalize: [...parts.flatMap(({ medias }) => medias ?? []), ...(content?.medias ?? [])],
  });
};
