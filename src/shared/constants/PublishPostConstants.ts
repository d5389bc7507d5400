const POST_SCHEDULER_TYPES = ['NONE', 'NOW', 'SCHEDULED', 'CATEGORY', 'OTHER_APPLICATION', 'NATIVE'] as const;

const POST_INSIGHT_KEYS = [
  'clicks',
  'comments',
  'engagements',
  'impressions',
  'likes',
  'reach',
  'replies',
  'saved',
  'shares',
  'videoViews',
] as const;

/** The vocabulary of a single post. The texts are sent and stored as they stand. */
export const PublishPostConstants = {
  POST_SCHEDULER_TYPES,
  BULK_UPLOAD_SCHEDULER_TYPES: ['SCHEDULED', 'CATEGORY', 'NONE'],
  BULK_UPLOAD_SCHEDULER_VALUES: { NONE: 0, SCHEDULED: 2, CATEGORY: 10 },
  POST_STATES: [
    'SENT',
    'SENT_VIA_NOTIFICATION',
    'SCHEDULED',
    'DRAFT',
    'APPROVAL',
    'REJECTED',
    'REJECTED_BY_RULE',
    'FAILED',
    'QUEUED',
    'RECALLED_FROM_APPROVAL',
    'RECALLED',
    'GROUP_POST_COMPLETED',
  ],
  POST_MEDIA_TYPES: ['photo', 'video', 'gif'],
  /** What the content of a stored post is. */
  POST_TYPES: [
    'status',
    'photo',
    'gif',
    'link',
    'video',
    'carousel',
    'quotedStatus',
    'event',
    'poll',
    'reels',
    'document',
    'retweetedTweet',
  ],
  CAMPAIGN_TRACKING_PARAMETERS: [
    'utm_campaign',
    'utm_source',
    'utm_medium',
    'utm_term',
    'utm_content',
    'custom',
  ],
  TRACKING_TOKENS: ['social', 'snType', 'channelName', 'channelUsername', 'tags', 'title', 'custom'],
  /** What a post is shown as; worked out from its state, time and approval. */
  POST_STATUS_DISPLAY_TYPES: [
    'published',
    'paused',
    'toApprove',
    'failed',
    'rejected',
    'draft',
    'scheduled',
    'queued',
    'reminder',
    'deleted',
    'recall',
    'expired',
  ],
  POST_APPROVAL_TYPES: ['NONE', 'USERS', 'WORKFLOW'],
  POST_INSIGHT_KEYS,
  POST_INSIGHTS_PANE_LAYOUTS: ['single', 'twoPane'],
  POST_INSIGHTS_PANES: ['left', 'right'],
  POST_INSIGHTS_PANEL_LAYOUTS: [
    'tiles',
    'bars',
    'donut-chart',
    'split-bars',
    'line-chart',
    'grouped-bars',
    'table',
  ],
  POST_INSIGHTS_METRIC_KINDS: ['number', 'percentage', 'duration', 'delta'],
  POST_INSIGHTS_DISPLAY_MODES: ['count', 'percentage'],
  POST_INSIGHTS_AXIS_KINDS: ['number', 'percentage', 'duration', 'date'],
  POST_PERFORMANCE_ORDER_BY_KEYS: ['snCreatedAt', ...POST_INSIGHT_KEYS],
  POST_PERFORMANCE_VIEW_TYPES: ['list', 'grid'],
  /** The longest name that a team gives a post, in code points. */
  POST_TITLE_MAX_LENGTH: 64,
  /** What a network's own form can hold apart from the form for all networks. */
  SN_CUSTOMIZE_KEYS: [
    'text',
    'medias',
    'fComment',
    'link',
    'linkTrackingContext',
    'title',
    'videoDescription',
    'defaultSubtitleId',
  ],
  /** What the composer can be opened with. */
  COMPOSE_POST_INITIALIZER_MODES: [
    'composeValueV2',
    'composeValueV1',
    'postGroupId',
    'postId',
    'messageId',
    'duplicatePost',
    'duplicatePostGroup',
    'twitterThreads',
    'time',
    'board',
    'assetId',
    'calendarEventId',
    'tweetLink',
    'repostMessage',
    'repostPost',
    'feedId',
    'twitterThreadsValueV2',
    'twitterThreadsValueV1',
  ],
  COMPOSE_STORIES_INITIALIZER_MODES: [
    'composeStoriesValue',
    'postId',
    'messageId',
    'duplicatePost',
    'time',
    'board',
  ],
  /** Minutes from now to the earliest time for which a post can be planned. */
  MINIMUM_SCHEDULE_BUFFER: 15,
} as const;

export type PostSchedulerType = (typeof POST_SCHEDULER_TYPES)[number];
export type PostState = (typeof PublishPostConstants.POST_STATES)[number];
export type PostDisplayStatus = (typeof PublishPostConstants.POST_STATUS_DISPLAY_TYPES)[number];
export type PostApprovalType = (typeof PublishPostConstants.POST_APPROVAL_TYPES)[number];
export type SnCustomizeKey = (typeof PublishPostConstants.SN_CUSTOMIZE_KEYS)[number];
export type ComposePostInitializerMode = (typeof PublishPostConstants.COMPOSE_POST_INITIALIZER_MODES)[number];
export type ComposeStoriesInitializerMode =
  (typeof PublishPostConstants.COMPOSE_STORIES_INITIALIZER_MODES)[number];
