import type { SocialNetwork } from '@/shared/constants/EntityConstants';
import type { AttachedPost } from '@/shared/records/attachedPost';
import type { ComposeFormValue, ComposePageValueV1, TwitterThreadItem } from '@/shared/records/composeValue';
import type { PostNetworkOptions } from '@/shared/records/networkOptions';
import type { SocialProfile } from '@/shared/records/profile';
import type { ComposePostBody, PostContentOf, PostScheduler } from '@/shared/records/publishPost';
import { createAvatarPageIcon } from '@/shared/utils/pageIcon';
import { definedFields } from '@/shared/utils/presentFields';
import { showFirstComment } from './composeNetworks';
import { getLinkSettingsOverrides } from './linkSettings';
import { toFacebookOptions } from './networks/facebook';
import { GMB_EXTRAS_INITIAL_VALUE } from './networks/gmb';
import { toInstagramOptions } from './networks/instagram';
import { toLinkedInOptions } from './networks/linkedIn';
import { toPinterestOptions } from './networks/pinterest';
import { toThreadsOptions } from './networks/threads';
import { toTikTokOptions } from './networks/tikTok';
import { YOUTUBE_EXTRAS_V1_INITIAL_VALUE } from './networks/youTube';

type Channel = Pick<SocialProfile, 'id' | 'type'>;
type ChannelsByNetwork = { readonly [Network in SocialNetwork]?: readonly Channel[] };
type Page = Partial<ComposePageValueV1>;

const OPTIONS: {
  readonly [Network in SocialNetwork]?: (page: Page, channel: Channel) => PostNetworkOptions;
} = {
  facebook: (page) => ({ facebookOptions: toFacebookOptions(page) }),
  instagram: (page, channel) => ({ instagramOptions: toInstagramOptions(page, channel) }),
  linkedin: (page) => ({ linkedInOptions: toLinkedInOptions(page) }),
  twitter: ({ twitterExtras }) => ({ twitterOptions: twitterExtras ?? {} }),
  gmb: ({ gmbExtras }) => ({ gmbOptions: gmbExtras ?? GMB_EXTRAS_INITIAL_VALUE }),
  youtube: ({ youTubeExtras }) => ({ youTubeOptions: youTubeExtras ?? YOUTUBE_EXTRAS_V1_INITIAL_VALUE }),
  tiktok: (page) => ({ tikTokOptions: toTikTokOptions(page) }),
  threads: (page) => ({ threadsOptions: toThreadsOptions(page) }),
  pinterest: (page, channel) => ({ pinterestOptions: toPinterestOptions(page, channel) }),
};

const areCommentsDisabled = (network: SocialNetwork, { instagramExtras, linkedInExtras }: Page) =>
  (network === 'instagram' && instagramExtras?.disableComments === true) ||
  (network === 'linkedin' && linkedInExtras?.disableComments === true);

/** How the links of a first comment are tracked goes out with the post's own. */
const toFirstComment = (firstComment: ComposeFormValue['fComment'] | null) => {
  const { urlParams, shortenDomain, ...comment } = firstComment ?? {};
  return comment;
};

const toReminder = (network: SocialNetwork, { instagramExtras, tikTokExtras }: Page) => {
  const extras = { instagram: instagramExtras, tiktok: tikTokExtras }[network as 'instagram' | 'tiktok'];
  return {
    isDeliveryTypeNotification: extras?.isDeliveryTypeNotification === true,
    mobileNotifyUsers:
      network === 'instagram' || network === 'tiktok' ? extras?.mobileNotifyUsers : ([] as string[]),
  };
};

const toScheduler = (network: SocialNetwork, { schedulerExtras }: Page): PostScheduler | undefined => {
  const scheduler = schedulerExtras?.scheduler;
  if (scheduler?.type !== 'SCHEDULED' || !scheduler.scheduledByNetwork) return scheduler;
  const own = scheduler.networkSchedules?.find((schedule) => schedule.network === network);
  return own
    ? { type: 'SCHEDULED', scheduled: own.scheduled, additionalTimes: own.additionalTimes }
    : scheduler;
};

const toLink = (network: SocialNetwork, { link, linkSettingsExtras }: ComposeFormValue, channel: Channel) => {
  if (!link || network === 'instagram' || network === 'youtube') return { link: null };
  const item = linkSettingsExtras?.filter(({ socialProfileId }) => socialProfileId === channel.id).at(-1);
  return { link, linkSettings: item && getLinkSettingsOverrides(item) };
};

type PartialBody = Omit<ComposePostBody, 'type'>;

const toBody = (
  network: SocialNetwork,
  form: ComposeFormValue,
  page: Page,
  channel: Channel,
): PartialBody => {
  const content: PostContentOf<string> = {
    text: form.text,
    textEntities: (form.textEntities ?? []).filter((entity) => entity.network === network),
    medias: form.medias ?? [],
    fComment: showFirstComment(network, areCommentsDisabled(network, page))
      ? toFirstComment(form.fComment)
      : undefined,
    linkTrackingContext: form.linkTrackingContext,
    ...OPTIONS[network]?.(page, channel),
    title: form.title,
    videoDescription: form.videoDescription,
    defaultSubtitleId: form.defaultSubtitleId,
    ...toLink(network, form, channel),
  };
  return definedFields({
    channelId: channel.id,
    ...toReminder(network, page),
    scheduler: toScheduler(network, page),
    content: definedFields(content),
  });
};

/** What goes out for a composed post: one body for each chosen channel, network by network. */
export const extractPartialProfilePostsV1 = (
  channels: ChannelsByNetwork,
  composeFormSn: ComposePageValueV1['composeFormSn'],
  boostingExtras?: Page['boostingExtras'],
  locationExtras?: Page['locationExtras'],
  sponsorExtras?: Page['sponsorExtras'],
  targetingExtras?: Page['targetingExtras'],
  facebookExtras?: Page['facebookExtras'],
  gmbExtras?: Page['gmbExtras'],
  instagramExtras?: Page['instagramExtras'],
  linkedInExtras?: Page['linkedInExtras'],
  pinterestExtras?: Page['pinterestExtras'],
  twitterExtras?: Page['twitterExtras'],
  tikTokExtras?: Page['tikTokExtras'],
  youTubeExtras?: Page['youTubeExtras'],
  schedulerExtras?: Page['schedulerExtras'],
): PartialBody[] => {
  const page: Page = {
    boostingExtras,
    locationExtras,
    sponsorExtras,
    targetingExtras,
    facebookExtras,
    gmbExtras,
    instagramExtras,
    linkedInExtras,
    pinterestExtras,
    twitterExtras,
    tikTokExtras,
    youTubeExtras,
    schedulerExtras,
  };
  return (Object.keys(channels) as SocialNetwork[]).flatMap((network) => {
    const form = composeFormSn[network];
    return form ? (channels[network] ?? []).map((channel) => toBody(network, form, page, channel)) : [];
  });
};

/** The parts of a thread, in order. */
export const extractTwitterThreadsPosts = (parts: readonly TwitterThreadItem[]) =>
  parts.map(({ composeBase, twitterExtras }) => {
    const { link, linkSettingsExtras } = composeBase;
    const content: PostContentOf<string> & { entities: object } = {
      text: composeBase.text,
      entities: {},
      medias: composeBase.medias ?? [],
      linkTrackingContext: composeBase.linkTrackingContext,
      link: link ?? null,
      linkSettings:
        link && linkSettingsExtras?.[0] ? getLinkSettingsOverrides(linkSettingsExtras[0]) : undefined,
      twitterOptions: twitterExtras ?? {},
      title: composeBase.title,
      videoDescription: composeBase.videoDescription,
      defaultSubtitleId: composeBase.defaultSubtitleId,
    };
    return { content: definedFields(content) };
  });

/**
 * What goes out for everything that a member composed, with who must approve it and what the team notes. `channels` are
 * those of the chosen ones that are still there.
 */
export const buildComposePostBodies = (
  page: Partial<ComposePageValueV1>,
  channels: ChannelsByNetwork,
): ComposePostBody[] => {
  if (!page.socialProfiles?.length) return [];
  const { approval, draft, name, tags, visibility, watchers, customFields, icon } = page;
  const common = { approval, isDraft: draft, name, tags, visibility, watchers, customFields, icon };
  if (page.type === 'twitterThreads') {
    const [channel] = channels.twitter ?? [];
    if (!channel) return [];
    const posts = extractTwitterThreadsPosts(page.twitterThreads ?? []);
    const scheduler = page.schedulerExtras?.scheduler;
    return [
      definedFields({
        ...common,
        scheduler,
        twitterThreads: { posts },
        type: page.type,
        channelId: channel.id,
      }),
    ];
  }
  return extractPartialProfilePostsV1(
    channels,
    page.composeFormSn ?? {},
    page.boostingExtras,
    page.locationExtras,
    page.sponsorExtras,
    page.targetingExtras,
    page.facebookExtras,
    page.gmbExtras,
    page.instagramExtras,
    page.linkedInExtras,
    page.pinterestExtras,
    page.twitterExtras,
    page.tikTokExtras,
    page.youTubeExtras,
    page.schedulerExtras,
  ).map((body) => definedFields({ ...common, ...body, type: 'post' as const }));
};

/** A post that another one quotes, answers or repeats, in the shape in which previews draw posts. */
export const getProxyPostPreview = (attachedPost: AttachedPost | null | undefined) => {
  if (!attachedPost) return null;
  const { createdAt, user, medias, permalink } = attachedPost;
  const text = attachedPost.text ?? '';
  return {
    createdAt,
    channel: {
      name: user?.name || user?.username,
      username: user?.username,
      icon: createAvatarPageIcon(user?.picture, user?.username ?? ''),
      network: 'twitter' as const,
    },
    content: {
      text,
      formattedText: text,
      processedText: text,
      medias: [],
      type: 'status',
      attachments: (medias ?? []).map(({ type, mediaUrl }) => ({
        type,
        mediaType: type,
        media: { imageSrc: mediaUrl },
      })),
      link: null,
    },
    type: 'post' as const,
    permalink: permalink ?? null,
  };
};
