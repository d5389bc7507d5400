import type { ApprovalWorkflow } from '@/shared/records/approvalWorkflow';
import type { Asset, AssetListingPage } from '@/shared/records/asset';
import type { CalendarEvent } from '@/shared/records/calendarEvent';
import type { Contact } from '@/shared/records/contact';
import type { Conversation } from '@/shared/records/conversation';
import type { Macro } from '@/shared/records/macro';
import type { Member } from '@/shared/records/member';
import type { AssociatedMessage } from '@/shared/records/message';
import type { NavFolder } from '@/shared/records/navFolder';
import type { OrganizationSettings } from '@/shared/records/organization';
import type { PostGroup } from '@/shared/records/postGroup';
import type { ProfileGroup } from '@/shared/records/profile';
import type { Project } from '@/shared/records/project';
import type { PublishCategory } from '@/shared/records/publishCategory';
import type { PublishPost } from '@/shared/records/publishPost';
import type { PublishRejectionReason } from '@/shared/records/publishRejectionReason';
import type { Space } from '@/shared/records/space';
import type { Story } from '@/shared/records/story';
import type { Tag } from '@/shared/records/tag';
import type { UrlShortnerDomain } from '@/shared/records/urlShortnerDomain';
import type { User } from '@/shared/records/user';
import type { UserGroup } from '@/shared/records/userGroup';

/** What stands around the records in an answer. */
type Answers = {
  [List in
    | 'additionalImages'
    | 'deletedPosts'
    | 'evictedPosts'
    | 'newMessages'
    | 'postGroups'
    | 'publishPosts'
    | 'violations']: unknown[];
};

/** What the app reads of the service. */
type Read =
  | Answers
  | ApprovalWorkflow
  | CalendarEvent
  | PublishCategory
  | Asset
  | AssetListingPage
  | AssociatedMessage
  | Contact
  | Conversation
  | Macro
  | Member
  | NavFolder
  | OrganizationSettings
  | PostGroup
  | ProfileGroup
  | Project
  | PublishPost
  | PublishRejectionReason
  | Space
  | Story
  | Tag
  | UrlShortnerDomain
  | User
  | UserGroup;

/** The fields that a record names. `data` is the answer itself, and often a map. */
type Named<Fields> = Exclude<
  keyof { [Key in keyof Fields as string extends Key ? never : Key]: 1 } & keyof Fields & string,
  'data'
>;

/** All fields of a record, down to this depth, that hold a value of this shape: "poll.options", or ".poll" at the top. */
type FieldOf<Value, Shape, Parent extends string = '', Depth extends number = 6> = Depth extends 0
  ? never
  : Value extends readonly (infer Item)[]
    ? FieldOf<Item, Shape, Parent, Depth>
    : Value extends object
      ? {
          [Key in Named<Value>]:
            | (NonNullable<Value[Key]> extends Shape ? `${Parent}.${Key}` : never)
            | FieldOf<NonNullable<Value[Key]>, Shape, Key, [0, 0, 1, 2, 3, 4, 5][Depth]>;
        }[Named<Value>]
      : never;

/** The words of a text. */
type Word<Text> = Text extends `${infer First} ${infer Rest}` ? First | Word<Rest> : Text;

/** The fields that no word names, alone or behind its parent. */
type Missing<Field, Text> = Exclude<Field, Word<Text> | `${string}.${Word<Text> & string}`>;

/** A set of field names, in lines. When one is missing that is expected, the type checker names it. */
const names =
  <Field extends string>() =>
  <const Line extends string>(
    ...lines: [Missing<Field, Line>] extends [never] ? Line[] : Missing<Field, Line>[]
  ) =>
    new Set<string>(lines.flatMap((line) => line.split(' ')));

/** Where other records may keep a map under the same name, the name stands behind its parent. */
const LISTS = names<FieldOf<Read, readonly unknown[]>>()(
  'accepts actions additionalImages additionalTimes approvedBy approvers associatedConversations',
  'attachments availableOn availableOnChannelIds brandedContentSponsors changes channelAssociations',
  'channelCustomizations channelCustomizations.posts channelGroups channelIds channels cities',
  'collaborators content.links countries dataSources deletedPosts evictedPosts folders geoLocations',
  'industries interests interfaceLocales items jobFunctions logs medias mediaTaggedUsers mediaTags',
  'mentionedTwitterUsers mobileNotifyUsers networkSchedules newMessages participants path playlist',
  'poll.options postGroups prependContacts productTags profiles publishingDates publishPosts reactions',
  'regions replyAs roles scope sections seniorities spaceIds spaceMemberships staffCountRanges stories',
  'subAttachments subtitles suggestions supportedReactions supports taggings tags textEntities textTags',
  'times twitterThreads.posts urlParams userActivityMap.LIKE userActivityMap.RETWEET userGroups userIds',
  'userOrGroupIds users userTags violations warnings watchers workflow.steps youTubeTags zips',
);

/** What says yes or no, in most records. */
const YES_OR_NO = /^(is|can)[A-Z]/;
type YesOrNo = `${string}.${'is' | 'can'}${string}`;

/** Texts, numbers, what else says yes or no, and records that always have an id. */
const NEVER_EMPTY = names<Exclude<FieldOf<Read, string | number | boolean | { id: string }>, YesOrNo>>()(
  'actor address adsManagerUrl ageMin ageRestricted altText assetCount assignedTo assignmentMethod',
  'audioName autoAddMusic bannedAt body boosting.days browserAudioAlerts calendarId category channel',
  'channelId color contentCategory contentType conversationType conversationTypeLocalized counts.pending',
  'counts.total couponCode createdAt createdBy cta currency customNavFolderId date dateFormat dateTime',
  'defaultPlannerView defaultReply defaultSubtitleId defaultSubtitleMediaId deliveryAt description',
  'disableComment disableComments disableDuet disableStitch displayText durationInSec email embeddable',
  'emoji endDate endTime engageInboxId entity entityType expanded external externalId externalName',
  'failureReason fieldName fileSize folderId formattedText graduationStrategy hipaa icon id imageSrc',
  'initials kind label language lastMessage length license lifetimeBudget link madeForKids maxImages',
  'maxTextLength media mediaId mediaType mediaUrl messageId messageType messageTypeLocalized',
  'messengerReplyWindowEndAt messengerThreadHasAnotherOwner name network notifySubscribers numberFormat',
  'offset organizationId parent parentId parentMessage path permalink',
  'perMessageConversationGroupingEnabled phone photoUrl picture pinLink pinTitle poll.duration postGroupId',
  'postId postMessage previewText previewUrl privacyStatus privateReplyMessage processedText productName',
  'publishCategoryEnabled publishedAt publishReviewersEnabled question quotedMessage reactionType',
  'reasonCode reasonNote recommendationType redeemOnlineUrl rejectionReason replySettings',
  'restrictMobileAccess rounded scheduled scheduledByNetwork scheduleTimeHasPassed senderProfile sentiment',
  'shareToFeed shortenDomain snoozedUntil source spaceId starRating startDate startOfWeekDay state status',
  'statusAway statusEmoji statusExpireAt statusText stepName stepNumber stepsCount summary',
  'suppressNotification systemNavFolderId tagId targetedUrl termsConditions text theme thumbnailMedia',
  'thumbnailOffset thumbnailUrl timeFormat timezone title topicType totalPosts ttoInviteLink type',
  'updatedAt uploadToDraft url usageCount user userId username videoDescription view visibleToAll webIcon',
  'weight workflow workflowName',
);

const isEmpty = (record: object) => {
  for (const _key in record) return false;
  return true;
};

/** Most fields are, and need no look at their names. Numbers stand before all other keys. */
const isSound = (field: object) => {
  if (Array.isArray(field)) return !field.includes(null);
  for (const key in field) return key > ':' || key < '0';
  return false;
};

const isNumbered = (record: object) => {
  for (const key in record) if (!/^\d+$/.test(key)) return false;
  return true;
};

/** The records' lists hold texts and records. Anything else belongs to a series, or to a map: counts by channel. */
const isItem = (value: unknown) =>
  typeof value === 'string' || (typeof value === 'object' && !Array.isArray(value));

/** Where a list belongs. */
export const mendList = (field: object) => {
  const items = Array.isArray(field) || !isNumbered(field) ? field : Object.values(field);
  if (!Array.isArray(items) || !items.every(isItem)) return field;
  return items.includes(null) ? items.filter((item) => item !== null) : items;
};

const mendField = (record: object, key: string, field: object, parent: string) => {
  // First: a path is a text for some records, and a list for others.
  const isNeverEmpty = YES_OR_NO.test(key) || NEVER_EMPTY.has(key) || NEVER_EMPTY.has(`${parent}.${key}`);
  if (isNeverEmpty && isEmpty(field)) return null;
  // An answer that tells how its pages go on holds a list.
  const isAnswerList = key === 'data' && (Array.isArray(field) || 'meta' in record);
  return isAnswerList || LISTS.has(key) || LISTS.has(`${parent}.${key}`) ? mendList(field) : field;
};

/** No record goes as deep. Below lies the end of a phone's stack, where every reader would fail in its own way. */
const DEEPEST = 200;

const mendWithin = (value: object, parent: string, depth: number) => {
  if (depth > DEEPEST) throw new RangeError('A record is too deep.');
  if (Array.isArray(value)) {
    for (const item of value)
      if (typeof item === 'object' && item !== null) mendWithin(item, parent, depth + 1);
    return;
  }
  const record = value as Record<string, unknown>;
  for (const key in record) {
    const field = record[key];
    if (typeof field !== 'object' || field === null) continue;
    const mended = isSound(field) ? field : mendField(record, key, field, parent);
    if (mended !== field) record[key] = mended;
    if (mended) mendWithin(mended, key, depth + 1);
  }
};

/**
 * The service may write a list as an object that numbers its items, and `{}` for whatever is missing. Where the records
 * that the app reads name a list, a text or a record with an id, that is put right before a page hears of it. All else
 * stays as it was sent, down to the last null: types do not tell of it, so pages take `??`, and no default of a pattern.
 *
 * Changes what it is given, and copies nothing that is sound. Throws when it is nested without an end.
 */
export const mendShape = <Value>(value: Value): Value => {
  if (typeof value === 'object' && value !== null) mendWithin(value, '', 0);
  return value;
};
