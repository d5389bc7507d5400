import { getLinkSettingsOverrides, toPreviewedLinkSettingsItem } from '@/shared/compose/linkSettings';
import type { MediaEntity } from '@/shared/records/media';
import type { PostGroup } from '@/shared/records/postGroup';
import type { LinkSettings, PostContentOf, PublishPost, Visibility } from '@/shared/records/publishPost';
import { getPostGroupCustomFields, toPostGroupApprovalInbound } from '@/shared/utils/posts/postGroups';
import { definedFields } from '@/shared/utils/presentFields';
import { snapshotOf } from '@/shared/utils/snapshotOf';
import {
  foldComposeV2PinterestChannels,
  foldComposeV2TwitterChannels,
  getComposeV2ChannelWriteContent,
} from './contents';
import { toComposeV2MobileReminder } from './mobileReminders';
import { toComposeV2PlainTextName } from './postName';
import { getComposeV2ScheduleCategory, getFuturePublishingDates, type ReferenceTime } from './schedulers';
import {
  type ComposeV2Content,
  type ComposeV2FormValue,
  type ComposeV2Metadata,
  type ComposeV2Scheduler,
  createEmptyComposeV2Content,
  createUnscheduled,
  inheritingIds,
  type ProfileNetworks,
} from './value';

type PostContent = PostContentOf<MediaEntity> & { firstComment?: string | null };
type SentContent = Record<string, unknown> & { medias: string[]; linkSettings?: object };
type Customization = NonNullable<PostGroup['channelCustomizations']>[number];

/** What goes out for a group of posts. Further metadata travel along. */
export interface ComposeV2PostGroupBody {
  type: 'post';
  name?: string | null;
  approval?: object | null;
  visibility: Visibility | null;
  content: SentContent;
  channelCustomizations: {
    channelId: string;
    content: SentContent | null;
    scheduler: Partial<ComposeV2Scheduler>;
    isDeliveryTypeNotification?: boolean;
    mobileNotifyUsers?: string[];
  }[];
  individualPosts?: true;
}

const withoutFields = <T extends object>(record: T, fields: readonly string[]): T =>
  Object.fromEntries(Object.entries(record).filter(([key]) => !fields.includes(key))) as T;

/** Fields that the service makes of others. Media, subtitles and the first comment come back in another form. */
const MADE_BY_THE_SERVICE = [
  'attachments',
  'defaultSubtitleMediaId',
  'fComment',
  'firstComment',
  'formattedText',
  'highlightTags',
  'isUnsupported',
  'links',
  'medias',
  'metadata',
  'previewText',
  'processedText',
  'textTags',
  'type',
];

const toFirstComment = ({ fComment, firstComment }: PostContent) => {
  if (fComment) return withoutFields(fComment, ['previewText', 'processedText']);
  return firstComment ? { text: firstComment } : fComment;
};

export const fromPostGroupContent = (content: PostContent): ComposeV2Content => {
  const { defaultSubtitleMediaId, medias, text } = content;
  const fComment = toFirstComment(content);
  return snapshotOf({
    ...withoutFields(content, MADE_BY_THE_SERVICE),
    text: text ?? '',
    mediaIds: (medias ?? []).map(({ id }) => id),
    ...(fComment !== undefined && { fComment }),
    ...(defaultSubtitleMediaId != null && { defaultSubtitleId: defaultSubtitleMediaId }),
  }) as ComposeV2Content;
};

const toCategoryId = (category: unknown): string | null => {
  if (typeof category === 'string') return category || null;
  return (category as { id?: string } | null | undefined)?.id ?? null;
};

/** `deliveryDates`: when the channel's posts go out, as far as they are planned. */
export const fromPostGroupScheduler = (
  scheduler: Customization['scheduler'] | null,
  referenceTime: ReferenceTime,
  deliveryDates: readonly string[],
): ComposeV2Scheduler => {
  if (!scheduler) {
    const publishingDates = getFuturePublishingDates(deliveryDates, referenceTime);
    return publishingDates.length > 0
      ? { type: 'SCHEDULED', publishingDates, category: null }
      : createUnscheduled();
  }
  const { category, deliveryAt, type } = scheduler;
  const publishingDates = scheduler.publishingDates ?? [deliveryAt];
  if (type === 'CATEGORY') {
    // Without its category the schedule could not be sent again.
    const id = toCategoryId(category);
    return id ? { type, publishingDates: [], category: id } : createUnscheduled();
  }
  if (type !== 'SCHEDULED') return { type: type ?? 'NONE', publishingDates: [], category: null };
  const dates = getFuturePublishingDates(publishingDates, referenceTime);
  return dates.length > 0 ? { type, publishingDates: dates, category: null } : createUnscheduled();
};

const toApproval = (approval: PostGroup['approval']) =>
  approval && approval.type !== 'NONE'
    ? {
        type: 'WORKFLOW',
        workflow: approval.workflow?.id,
        suppressNotification: approval.suppressNotification,
      }
    : approval;

export const fromPostGroupMetadata = (postGroup: PostGroup): ComposeV2Metadata =>
  snapshotOf(
    definedFields({
      name: toComposeV2PlainTextName(postGroup.name),
      icon: postGroup.icon,
      customFields: getPostGroupCustomFields(postGroup.customFields),
      approval: toApproval(postGroup.approval) as ComposeV2Metadata['approval'],
      tags: (postGroup.taggings ?? []).map(({ tagId }) => tagId),
      visibility: postGroup.visibility,
    }),
  );

/** The stored preview for each channel that shows it. It is its own baseline, so that nothing counts as edited. */
const withPreviews = (content: ComposeV2Content, profileIds: readonly string[]): ComposeV2Content => {
  const { link, linkSettings } = content;
  if (!link || !linkSettings || profileIds.length === 0) return content;
  const linkSettingsExtras = profileIds.map((id) =>
    toPreviewedLinkSettingsItem(id, snapshotOf(linkSettings)),
  );
  return { ...content, linkSettingsExtras };
};

export const withPostGroupLinkSettings = (value: ComposeV2FormValue): ComposeV2FormValue => ({
  ...value,
  globalContent: withPreviews(value.globalContent, inheritingIds(value)),
  channels: value.channels.map((channel) => {
    const { content, profileId } = channel;
    return content ? { ...channel, content: withPreviews(content, [profileId]) } : channel;
  }),
});

/** A stored group as it is edited. Channels that only repeat what they would take anyway take it again. */
export const fromPostGroup = (
  postGroup: PostGroup,
  referenceTime: ReferenceTime = new Date(),
  posts: readonly PublishPost[] = [],
): ComposeV2FormValue => {
  const networks = Object.fromEntries(
    posts.flatMap(({ channel }) => (channel ? [[channel.id, channel.network] as const] : [])),
  );
  const deliveryDatesOf = (channelId: string) =>
    posts.flatMap(({ channel, scheduler }) =>
      channel?.id === channelId && scheduler?.type === 'SCHEDULED' ? (scheduler.deliveryAt ?? []) : [],
    );
  const value: ComposeV2FormValue = {
    globalContent: postGroup.content
      ? fromPostGroupContent(postGroup.content)
      : createEmptyComposeV2Content(),
    channels: (postGroup.channelCustomizations ?? []).map(({ channelId, content, scheduler }) => ({
      profileId: channelId,
      content: content ? fromPostGroupContent(content) : null,
      scheduler: fromPostGroupScheduler(scheduler, referenceTime, deliveryDatesOf(channelId)),
    })),
    metadata: fromPostGroupMetadata(postGroup),
  };
  const folded = foldComposeV2PinterestChannels(foldComposeV2TwitterChannels(value, networks));
  return withPostGroupLinkSettings(folded);
};

/** What the member has changed of the link's preview. */
const toPostGroupLinkSettings = (
  { link, linkSettingsExtras }: ComposeV2Content,
  profileIds: readonly string[],
): Partial<LinkSettings> | undefined => {
  if (!link) return undefined;
  const items = (linkSettingsExtras ?? []).filter(({ socialProfileId }) =>
    profileIds.includes(socialProfileId),
  );
  const item = items.find(({ linkSettings }) => linkSettings?.canCustomize) ?? items[0];
  return item && getLinkSettingsOverrides(item);
};

export const toPostGroupContentInbound = (
  content: ComposeV2Content,
  profileIds: readonly string[],
): SentContent => {
  const { defaultSubtitleId, mediaIds } = content;
  const linkSettings = toPostGroupLinkSettings(content, profileIds);
  const renamed = ['defaultSubtitleId', 'linkSettings', 'linkSettingsExtras', 'mediaIds', 'pinterestExtras'];
  return snapshotOf({
    ...withoutFields(content, renamed),
    ...(linkSettings && { linkSettings }),
    medias: mediaIds,
    ...(defaultSubtitleId !== undefined && { defaultSubtitleMediaId: defaultSubtitleId }),
  }) as SentContent;
};

export const toPostGroupSchedulerInbound = (
  scheduler: ComposeV2Scheduler,
  referenceTime: ReferenceTime,
): ComposeV2Scheduler => {
  if (scheduler.type === 'CATEGORY' && !scheduler.category) return createUnscheduled();
  if (scheduler.type !== 'SCHEDULED') return snapshotOf(scheduler);
  const publishingDates = getFuturePublishingDates(scheduler.publishingDates, referenceTime);
  return publishingDates.length > 0
    ? definedFields({ type: scheduler.type, publishingDates, category: scheduler.category })
    : createUnscheduled();
};

/** What creates or replaces a group. */
export const toPostGroupInbound = (
  value: ComposeV2FormValue,
  referenceTime: ReferenceTime = new Date(),
  profileNetworks: ProfileNetworks = {},
): ComposeV2PostGroupBody => {
  const { approval, name, visibility, ...metadata } = value.metadata;
  const category = getComposeV2ScheduleCategory(value);
  return snapshotOf({
    type: 'post' as const,
    ...definedFields(metadata),
    ...(name !== undefined && { name: toComposeV2PlainTextName(name) }),
    ...(approval !== undefined && {
      approval: toPostGroupApprovalInbound(approval as PostGroup['approval']),
    }),
    visibility: visibility ?? null,
    content: toPostGroupContentInbound(value.globalContent, inheritingIds(value)),
    channelCustomizations: value.channels.map((channel) => {
      const { mobileReminder, profileId, scheduler } = channel;
      const network = Object.hasOwn(profileNetworks, profileId) ? profileNetworks[profileId] : undefined;
      const content = getComposeV2ChannelWriteContent(value, channel, network);
      return {
        channelId: profileId,
        content: content && toPostGroupContentInbound(content, [profileId]),
        // A category plans the whole group.
        scheduler: category
          ? { type: 'CATEGORY' as const, category }
          : toPostGroupSchedulerInbound(scheduler, referenceTime),
        ...(mobileReminder && toComposeV2MobileReminder(mobileReminder)),
      };
    }),
  });
};
