/** What people can do with a message of each network, and how a reply to it may look. */
type NetworkRules = {
  /**
   * Name of the icon, which `glyphIcon` wraps. It may differ from the key of the network: `line`
   * has `line-app`, `web` has `globe`.
   */
  glyph: string;
  /**
   * Sent with each message as `supportedReactions`; left out where the network has no such choice
   * here.
   */
  reactions?: string[];
  /**
   * What the network permits at all. `allowed` narrows these flags for a single message, and one
   * that is left out means no.
   */
  canLike?: boolean;
  /** Any channel of the network may like, not only the one that was written to. */
  canSwitchProfile?: boolean;
  /**
   * Counts for customers' messages alone; `allowed` never grants it for our own.
   */
  canHide?: boolean;
  /**
   * Counts for our own messages alone, the opposite of `canHide`.
   */
  canDisableComments?: boolean;
  canRetweet?: boolean;
  /**
   * Once for each message: after the first private reply `allowed` no longer grants it.
   */
  canReplyPrivately?: boolean;
  /**
   * Counts for both sides. Without it, as on X, a message can be deleted only through a purge.
   */
  canDelete?: boolean;
  canBan?: boolean;
  /** Longest reply, in characters; longer ones for direct messages. */
  replyLength: number;
  /**
   * Set for the networks that have a `message` kind below. It is not always the larger number:
   * Facebook takes 8000 characters in a reply but 2000 in a message, X 280 and 10,000.
   */
  messageLength?: number;
  /**
   * An empty list means that a reply is text only.
   */
  replyMedia: ('image' | 'video' | 'gif')[];
  /**
   * Most images in one reply; where it is missing, this table sets no number.
   */
  replyImages?: number;
  /** Days after a customer's last message in which the network takes an answer. */
  windowDays?: number;
};

const FACEBOOK_REACTIONS = ['LIKE', 'LOVE', 'WOW', 'HAHA', 'SORRY', 'ANGRY'];
const LINKEDIN_REACTIONS = ['LIKE', 'PRAISE', 'EMPATHY', 'INTEREST', 'APPRECIATION', 'ENTERTAINMENT'];

/**
 * The keys are the names that `KINDS` and `POST_PARTS` use. A network named there needs an entry
 * here, since the rules are read without asking whether they exist. A `replyLength` of 0 belongs
 * to the networks whose kinds are all `find`.
 */
export const NETWORKS: Record<string, NetworkRules> = {
  facebook: {
    glyph: 'facebook',
    reactions: FACEBOOK_REACTIONS,
    canLike: true,
    canSwitchProfile: true,
    canHide: true,
    canReplyPrivately: true,
    canDelete: true,
    canBan: true,
    replyLength: 8000,
    messageLength: 2000,
    replyMedia: ['image', 'video', 'gif'],
    windowDays: 7,
  },
  instagram: {
    glyph: 'instagram',
    canLike: true,
    canHide: true,
    canDisableComments: true,
    canReplyPrivately: true,
    canDelete: true,
    replyLength: 2200,
    messageLength: 1000,
    replyMedia: [],
    windowDays: 7,
  },
  twitter: {
    glyph: 'twitter',
    canLike: true,
    canSwitchProfile: true,
    canHide: true,
    canRetweet: true,
    canBan: true,
    replyLength: 280,
    messageLength: 10_000,
    replyMedia: ['image', 'video', 'gif'],
    replyImages: 4,
  },
  linkedin: {
    glyph: 'linkedin',
    reactions: LINKEDIN_REACTIONS,
    canLike: true,
    canSwitchProfile: true,
    canDelete: true,
    replyLength: 1250,
    replyMedia: ['image'],
  },
  youtube: { glyph: 'youtube', canHide: true, canDelete: true, replyLength: 10_000, replyMedia: [] },
  gmb: { glyph: 'gmb', replyLength: 4096, replyMedia: [] },
  tiktok: { glyph: 'tiktok', canLike: true, canHide: true, replyLength: 150, replyMedia: [] },
  threads: { glyph: 'threads', canHide: true, replyLength: 500, replyMedia: ['image', 'video'] },
  bluesky: { glyph: 'bluesky', canLike: true, replyLength: 300, replyMedia: ['image'], replyImages: 4 },
  whatsapp: {
    glyph: 'whatsapp',
    replyLength: 4096,
    messageLength: 4096,
    replyMedia: ['image', 'video'],
    windowDays: 1,
  },
  line: { glyph: 'line-app', replyLength: 5000, messageLength: 5000, replyMedia: ['image', 'video'] },
  playstore: { glyph: 'playstore', replyLength: 350, replyMedia: [] },
  trustpilot: { glyph: 'trustpilot', replyLength: 4096, replyMedia: [] },
  reddit: { glyph: 'reddit', replyLength: 0, replyMedia: [] },
  web: { glyph: 'globe', replyLength: 0, replyMedia: [] },
};

/**
 * `comment` hangs below a post of our own, `message` is private, `review` has stars, `mention` and `post` stand for
 * themselves; a `find` was found by a keyword on a network where nobody can answer.
 */
export type Family = 'comment' | 'message' | 'review' | 'mention' | 'post' | 'find';

/**
 * `part` is the type of the single messages and may be shared: `tw_mention`, `tw_quoted_tweet` and
 * `tw_keyword` all consist of `tweet`, so a part does not lead back to one kind. The labels are
 * read as `kind[me.language]`, so a further language needs a field here and in `POST_PARTS`.
 */
export type Kind = { network: string; part: string; family: Family; en: string; ja: string };

/**
 * Keeps each row of the table on one line. Network, part and both labels are plain strings, so the
 * compiler does not notice when two of them change places.
 */
const kind = (network: string, part: string, family: Family, en: string, ja: string): Kind => ({
  network,
  part,
  family,
  en,
  ja,
});

/** The types of conversations, with the type that their messages have. */
export const KINDS: Record<string, Kind> = {
  fb_comment: kind('facebook', 'fb_comment', 'comment', 'Comment', 'コメント'),
  fb_ad_comment: kind('facebook', 'fb_comment', 'comment', 'Ad comment', '広告へのコメント'),
  fb_pm: kind('facebook', 'fb_message', 'message', 'Message', 'メッセージ'),
  fb_visitor_post: kind('facebook', 'fb_visitor_post', 'post', 'Visitor post', 'ビジターの投稿'),
  fb_rating: kind('facebook', 'fb_rating_story', 'review', 'Recommendation', 'おすすめ'),
  ig_comment: kind('instagram', 'ig_comment', 'comment', 'Comment', 'コメント'),
  ig_ad_comment: kind('instagram', 'ig_ad_comment', 'comment', 'Ad comment', '広告へのコメント'),
  ig_dm: kind('instagram', 'ig_message', 'message', 'Direct message', 'ダイレクトメッセージ'),
  ig_mention: kind('instagram', 'ig_mention_post', 'mention', 'Mention', 'メンション'),
  li_comment: kind('linkedin', 'li_comment', 'comment', 'Comment', 'コメント'),
  tw_mention: kind('twitter', 'tweet', 'mention', 'Mention', 'メンション'),
  tw_quoted_tweet: kind('twitter', 'tweet', 'mention', 'Quote', '引用'),
  tw_dm: kind('twitter', 'tw_message', 'message', 'Direct message', 'ダイレクトメッセージ'),
  tw_keyword: kind('twitter', 'tweet', 'mention', 'Keyword', 'キーワード'),
  yt_comment: kind('youtube', 'yt_comment', 'comment', 'Comment', 'コメント'),
  gmb_review: kind('gmb', 'gmb_review', 'review', 'Review', 'クチコミ'),
  gmb_question: kind('gmb', 'gmb_question', 'post', 'Question', '質問'),
  threads_reply: kind('threads', 'threads_reply', 'comment', 'Reply', '返信'),
  tt_comment: kind('tiktok', 'tt_comment', 'comment', 'Comment', 'コメント'),
  bluesky_reply: kind('bluesky', 'bluesky_reply', 'comment', 'Reply', '返信'),
  whatsapp_message: kind('whatsapp', 'whatsapp_message', 'message', 'Message', 'メッセージ'),
  line_message: kind('line', 'line_message', 'message', 'Message', 'メッセージ'),
  playstore_review: kind('playstore', 'playstore_review', 'review', 'App review', 'アプリのレビュー'),
  trustpilot_review: kind('trustpilot', 'trustpilot_review', 'review', 'Review', 'レビュー'),
  reddit_search_post: kind('reddit', 'reddit_search_post', 'find', 'Post', '投稿'),
  rss_feed_item: kind('web', 'rss_feed_item', 'find', 'News', 'ニュース'),
};

/** The post below which comments of a network hang. */
export const POST_PARTS: Record<string, { part: string; en: string; ja: string }> = {
  facebook: { part: 'fb_post', en: 'Post', ja: '投稿' },
  instagram: { part: 'ig_post', en: 'Post', ja: '投稿' },
  linkedin: { part: 'li_post', en: 'Post', ja: '投稿' },
  youtube: { part: 'yt_video', en: 'Video', ja: '動画' },
  threads: { part: 'threads_post', en: 'Post', ja: '投稿' },
  tiktok: { part: 'tt_video', en: 'Video', ja: '動画' },
  bluesky: { part: 'bluesky_post', en: 'Post', ja: '投稿' },
};

/**
 * The name sits two levels deep: `globe` becomes { type: 'webIcon', webIcon: { webIcon: 'globe' }
 * }. `as const` keeps the type a literal, so that it can be told apart from other icons such as
 * `avatar`.
 */
export const glyphIcon = (webIcon: string) => ({ type: 'webIcon' as const, webIcon: { webIcon } });
