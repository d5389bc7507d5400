import type { ReplyDraft } from '@/shared/records/draft';

/** Earlier versions of the app kept the channel of a reply under another name. */
type StoredReplyDraft = ReplyDraft & { socialProfile?: string };

export const migrateStoredReplyDraft = (stored?: StoredReplyDraft): ReplyDraft | undefined => {
  if (!stored || !('socialProfile' in stored)) return stored;
  const { socialProfile, ...draft } = stored;
  return { ...draft, channelId: draft.channelId ?? socialProfile };
};
