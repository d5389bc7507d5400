import { getLinkSettingsOverrides } from '@/shared/compose/linkSettings';
import type { MediaEntity } from '@/shared/records/media';
import type {
  ComposeApprovalValue,
  PostApproval,
  PostContentOf,
  PublishPost,
  StoredPostScheduler,
  Visibility,
} from '@/shared/records/publishPost';
import { getPostGroupCustomFields, isPostGroupApprovalInbound } from '@/shared/utils/posts/postGroups';
import { definedFields } from '@/shared/utils/presentFields';
import { snapshotOf } from '@/shared/utils/snapshotOf';
import { getComposeV2EffectiveContent } from './contents';
import { toComposeV2MobileReminder } from './mobileReminders';
import { fromPostGroupContent } from './postGroups';
import { toComposeV2PlainTextName } from './postName';
import {
  getComposeV2DefaultScheduler,
  getFuturePublishingDates,
  type ReferenceTime,
  type SinglePostScheduler,
  toComposeV2FormatPostScheduler,
} from './schedulers';
import {
  type ComposeV2Channel,
  type ComposeV2Content,
  type ComposeV2Format,
  type ComposeV2FormValue,
  type ComposeV2Metadata,
  type ComposeV2Scheduler,
  type ComposeV2WriteResult,
  createUnscheduled,
  type ProfileNetworks,
} from './value';

/** What a stored post keeps when it is written back. */
export interface ComposeV2IndividualPostContext {
  draft?: boolean;
  approval?: ComposeApprovalValue;
  visibility?: Visibility | null;
  isDeliveryTypeNotification?: boolean;
  mobileNotifyUsers?: string[];
}

export const fromIndividualPostContent = (
  content: PostContentOf<MediaEntity>,
  channelId: string,
): ComposeV2Content => {
  const { linkSettings: _stored, pinterestOptions: _ofThePin, ...common } = fromPostGroupContent(content);
  const { fComment, linkSettings, pinterestOptions: pin } = content;
  return snapshotOf({
    ...common,
    ...(fComment !== undefined && { fComment: fComment && { text: fComment.text } }),
    ...(linkSettings && {
      linkSettingsExtras: [{ socialProfileId: channelId, linkSettings, baseline: snapshotOf(linkSettings) }],
    }),
    ...(pin && {
      pinterestExtras: {
        pinTitle: pin.pinTitle || null,
        pinLink: pin.pinLink ?? null,
        profileBoards: [{ socialProfileId: channelId, board: pin.board ?? null }],
      },
    }),
  });
};

export const fromIndividualPostScheduler = (
  scheduler: StoredPostScheduler | null | undefined,
  referenceTime: ReferenceTime,
  format: ComposeV2Format = 'post',
): ComposeV2Scheduler => {
  const { category, scheduled, type = 'NONE' } = scheduler ?? {};
  switch (type) {
    case 'SCHEDULED': {
      const publishingDates = getFuturePublishingDates([scheduled], referenceTime);
      return publishingDates.length > 0 ? { type, publishingDates, category: null } : createUnscheduled();
    }
    case 'CATEGORY':
      return category ? { type, publishingDates: [], category: category.id } : createUnscheduled();
    case 'NOW':
      return getComposeV2DefaultScheduler(format, 'edit', referenceTime);
    default:
      return { type, publishingDates: [], category: null };
  }
};

const fromIndividualPostApproval = (approval: PostApproval | null | undefined): ComposeApprovalValue => {
  const { suppressNotification = false, type, users = [], workflow } = approval ?? {};
  if (type === 'USERS') return { type, users: [...users], suppressNotification };
  return type === 'WORKFLOW' && workflow
    ? { type, workflow: workflow.id, suppressNotification }
    : { type: 'NONE' };
};

/** Reviewers who were named for one post are left out. */
export const fromIndividualPostMetadata = ({
  approval,
  customFields,
  tags,
  watchers,
}: Pick<PublishPost, 'approval' | 'customFields' | 'tags' | 'watchers'>): ComposeV2Metadata => {
  const kept = fromIndividualPostApproval(approval);
  return snapshotOf(
    definedFields({
      approval: isPostGroupApprovalInbound(kept as PostApproval) ? kept : undefined,
      customFields: getPostGroupCustomFields(customFields),
      tags,
      watchers,
    }),
  );
};

/** A post of one channel, outside any group, as it is edited. */
export const fromIndividualPost = (
  post: PublishPost,
  referenceTime: ReferenceTime = new Date(),
  format: ComposeV2Format = 'post',
): ComposeV2FormValue => {
  const channelId = post.channel?.id ?? '';
  const channel: ComposeV2Channel = {
    profileId: channelId,
    content: null,
    scheduler: fromIndividualPostScheduler(post.scheduler, referenceTime, format),
    ...(post.isDeliveryTypeNotification === true && { mobileReminder: toComposeV2MobileReminder(post) }),
  };
  return {
    globalContent: fromIndividualPostContent(post.content ?? {}, channelId),
    channels: [channel],
    metadata: {
      ...fromIndividualPostMetadata(post),
      name: toComposeV2PlainTextName(post.name),
      ...(post.icon !== undefined && { icon: snapshotOf(post.icon) }),
      approval: fromIndividualPostApproval(post.approval),
    },
  };
};

export const getComposeV2IndividualPostContext = (post: PublishPost): ComposeV2IndividualPostContext => {
  const { approval, isDeliveryTypeNotification, isDraft, mobileNotifyUsers, visibility } = post;
  return snapshotOf(
    definedFields({
      draft: isDraft,
      approval: fromIndividualPostApproval(approval),
      visibility,
      isDeliveryTypeNotification,
      mobileNotifyUsers,
    }),
  );
};

const toIndividualPostScheduler = (scheduler: ComposeV2Scheduler, referenceTime: ReferenceTime) =>
  toComposeV2FormatPostScheduler(scheduler, referenceTime, false);

const resolveIndividualChannel = (
  { channels }: ComposeV2FormValue,
  referenceTime: ReferenceTime,
): ComposeV2WriteResult<{ channel: ComposeV2Channel; scheduler: SinglePostScheduler }> => {
  const [channel, second] = channels;
  if (!channel || second) return { ok: false, reason: 'individual-requires-one-profile' };
  const result = toIndividualPostScheduler(channel.scheduler, referenceTime);
  return result.ok ? { ok: true, channel, scheduler: result.scheduler } : result;
};

/** Why a value cannot be written as one post; null when it can. */
export const getComposeV2IndividualPostBlocker = (
  value: ComposeV2FormValue,
  referenceTime: ReferenceTime = new Date(),
): string | null => {
  const result = resolveIndividualChannel(value, referenceTime);
  return result.ok ? null : result.reason;
};

const toIndividualPostContent = (content: ComposeV2Content, profileId: string) => {
  const {
    linkSettings: _stored,
    linkSettingsExtras,
    mediaIds,
    pinterestExtras: _ofPins,
    ...others
  } = content;
  const item = linkSettingsExtras?.find(({ socialProfileId }) => socialProfileId === profileId);
  const linkSettings = content.link && item ? getLinkSettingsOverrides(item) : undefined;
  return { ...others, medias: mediaIds, ...(linkSettings && { linkSettings }) };
};

const toIndividualPostReminder = (
  { mobileReminder }: ComposeV2Channel,
  { isDeliveryTypeNotification, mobileNotifyUsers }: ComposeV2IndividualPostContext,
) =>
  mobileReminder
    ? toComposeV2MobileReminder(mobileReminder)
    : definedFields({ isDeliveryTypeNotification, mobileNotifyUsers });

/** Fields that all kinds of single posts have. */
export const toComposeV2FormatPostCommon = (
  { customFields, icon, name, tags, watchers }: ComposeV2Metadata,
  isDraft: boolean | undefined,
  approval: ComposeApprovalValue | null | undefined,
) =>
  snapshotOf({
    isDraft,
    name: toComposeV2PlainTextName(name),
    icon: icon ?? null,
    approval,
    customFields: customFields ?? null,
    tags: tags ?? [],
    watchers: watchers ?? [],
  });

export type ComposeV2IndividualPostBody = ReturnType<typeof toComposeV2FormatPostCommon> & {
  type: 'post';
  channelId: string;
  scheduler: SinglePostScheduler;
  content: ReturnType<typeof toIndividualPostContent>;
  visibility?: Visibility | null;
  isDeliveryTypeNotification?: boolean;
  mobileNotifyUsers?: string[];
};

/** What writes a stored post back. */
export const toIndividualPostInbound = (
  value: ComposeV2FormValue,
  context: ComposeV2IndividualPostContext,
  referenceTime: ReferenceTime = new Date(),
  profileNetworks: ProfileNetworks = {},
): ComposeV2WriteResult<{ body: ComposeV2IndividualPostBody }> => {
  const result = resolveIndividualChannel(value, referenceTime);
  if (!result.ok) return result;
  const { profileId } = result.channel;
  const network = Object.hasOwn(profileNetworks, profileId) ? profileNetworks[profileId] : undefined;
  const body = snapshotOf({
    type: 'post' as const,
    channelId: profileId,
    scheduler: result.scheduler,
    content: toIndividualPostContent(getComposeV2EffectiveContent(value, profileId, network), profileId),
    ...toComposeV2FormatPostCommon(
      value.metadata,
      context.draft,
      value.metadata.approval ?? context.approval,
    ),
    ...definedFields({ visibility: context.visibility }),
    ...toIndividualPostReminder(result.channel, context),
  });
  return { ok: true, body };
};
