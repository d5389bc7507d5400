import { PublishPostConstants } from '@/shared/constants/PublishPostConstants';
import { isPlainRecord } from '@/shared/utils/isPlainRecord';
import { definedFields } from '@/shared/utils/presentFields';
import type { ComposeV2Format, ComposeV2FormValue } from './value';

export const COMPOSE_V2_RECOVERY_DRAFT_VERSION = 1;

/** A value as it is kept while the composer is left. */
export interface ComposeV2RecoveryDraft {
  version: typeof COMPOSE_V2_RECOVERY_DRAFT_VERSION;
  value: ComposeV2FormValue;
  /** Absent for an ordinary post. */
  format?: Exclude<ComposeV2Format, 'post'>;
  draft?: boolean;
  requiresScheduling?: boolean;
}

export const encodeComposeV2RecoveryDraft = (
  value: ComposeV2FormValue,
  draft: boolean,
  requiresScheduling = false,
  format: ComposeV2Format = 'post',
): string =>
  JSON.stringify({
    version: COMPOSE_V2_RECOVERY_DRAFT_VERSION,
    value,
    format: format === 'post' ? undefined : format,
    draft: draft || undefined,
    requiresScheduling: requiresScheduling || undefined,
  });

/** Gives what it has read, and throws at anything else. */
type Read = (stored: unknown) => unknown;

const reject = (): never => {
  throw new Error('This is no draft.');
};
const read =
  (isValid: (stored: unknown) => boolean): Read =>
  (stored) =>
    isValid(stored) ? stored : reject();

const text = read((stored) => typeof stored === 'string');
const flag = read((stored) => typeof stored === 'boolean');
const record = read(isPlainRecord);
const oneOf = (...values: readonly unknown[]) => read((stored) => values.includes(stored));
const optional =
  (inner: Read): Read =>
  (stored) =>
    stored === undefined ? undefined : inner(stored);
const nullable =
  (inner: Read): Read =>
  (stored) =>
    stored === null ? null : inner(stored);
const listOf =
  (inner: Read): Read =>
  (stored) =>
    Array.isArray(stored) ? stored.map(inner) : reject();
const mapOf =
  (inner: Read): Read =>
  (stored) =>
    Object.fromEntries(Object.entries(record(stored) as object).map(([key, value]) => [key, inner(value)]));

const readFields = (stored: unknown, fields: Record<string, Read>) => {
  const held = record(stored) as Record<string, unknown>;
  const entries = Object.entries(fields).map(([key, inner]) => [
    key,
    inner(Object.hasOwn(held, key) ? held[key] : undefined),
  ]);
  return definedFields(Object.fromEntries(entries));
};

/** Of these fields only. */
const exactly =
  (fields: Record<string, Read>): Read =>
  (stored) =>
    readFields(stored, fields);

/** With whatever else is there. */
const atLeast =
  (fields: Record<string, Read>): Read =>
  (stored) => ({ ...(record(stored) as object), ...readFields(stored, fields) });

const content = atLeast({ text, mediaIds: listOf(text) });

/** Dates that mean nothing with this kind of schedule. */
const unusedDates: Read = optional((stored) => (Array.isArray(stored) ? [] : reject()));
const noCategory = optional(oneOf(null));

const scheduler: Read = (stored) => {
  const { type } = record(stored) as { type?: unknown };
  if (type === 'SCHEDULED') {
    return readFields(stored, { type: text, publishingDates: listOf(text), category: noCategory });
  }
  const category = type === 'CATEGORY' ? text : noCategory;
  return readFields(stored, {
    type: oneOf(...PublishPostConstants.POST_SCHEDULER_TYPES),
    publishingDates: unusedDates,
    category,
  });
};

const channel = exactly({
  profileId: text,
  content: nullable(content),
  scheduler,
  mobileReminder: optional(exactly({ isDeliveryTypeNotification: flag, mobileNotifyUsers: listOf(text) })),
});

const channels: Read = (stored) => {
  const list = listOf(channel)(stored) as { profileId: string }[];
  return new Set(list.map(({ profileId }) => profileId)).size === list.length ? list : reject();
};

const maybe = (inner: Read) => optional(nullable(inner));

const metadata = exactly({
  name: maybe(text),
  icon: maybe(record),
  customFields: maybe(record),
  tags: maybe(listOf(text)),
  watchers: maybe(listOf(text)),
  visibility: maybe(record),
  approval: maybe(atLeast({ type: text })),
});

const storySequence = exactly({ stories: listOf(atLeast({ media: atLeast({ id: text }) })) });

const threadItem = atLeast({
  composeBase: atLeast({ text, medias: optional(listOf(text)) }),
  twitterExtras: maybe(record),
});

const recoveryDraft = exactly({
  version: oneOf(COMPOSE_V2_RECOVERY_DRAFT_VERSION),
  value: exactly({
    globalContent: content,
    channels,
    metadata,
    stories: optional(exactly({ global: storySequence, overrides: mapOf(storySequence) })),
    twitterThread: optional(listOf(threadItem)),
  }),
  format: optional(oneOf('stories', 'twitterThreads')),
  draft: optional(flag),
  requiresScheduling: optional(flag),
});

/** A copy without the one key that would not become an entry, but change the record itself. */
const withoutPrototypes = (stored: unknown): unknown => {
  if (Array.isArray(stored)) return stored.map(withoutPrototypes);
  if (!isPlainRecord(stored)) return stored;
  const entries = Object.entries(stored).filter(([key]) => key !== '__proto__');
  return Object.fromEntries(entries.map(([key, value]) => [key, withoutPrototypes(value)]));
};

/** null for whatever is not a whole draft of this version. */
export const decodeComposeV2RecoveryDraft = (stored: unknown): ComposeV2RecoveryDraft | null => {
  try {
    const draft = recoveryDraft(withoutPrototypes(stored)) as ComposeV2RecoveryDraft;
    const { format, value } = draft;
    const isWhole =
      (value.stories !== undefined) === (format === 'stories') &&
      (value.twitterThread !== undefined) === (format === 'twitterThreads');
    return isWhole ? draft : null;
  } catch {
    return null;
  }
};

export const parseComposeV2RecoveryDraft = (stored: string | null | undefined) => {
  if (!stored) return null;
  try {
    return decodeComposeV2RecoveryDraft(JSON.parse(stored));
  } catch {
    return null;
  }
};

/** Whether nothing was entered there. A number, also 0, was. */
export const isBlank = (value: unknown): boolean => {
  if (value === undefined || value === null || value === '' || value === false) return true;
  return typeof value === 'object' && Object.values(value).every(isBlank);
};

export const isThreadBlank = (thread: ComposeV2FormValue['twitterThread']) =>
  (thread ?? []).every(({ composeBase, twitterExtras }) => {
    const { replySettings: _always, ...extras } = twitterExtras ?? {};
    return isBlank(composeBase) && isBlank(extras);
  });

/** Whether nothing would be lost with it. */
export const isComposeV2RecoveryDraftEmpty = ({
  channels: chosen,
  globalContent,
  metadata: noted,
  stories,
  twitterThread,
}: ComposeV2FormValue) =>
  chosen.length === 0 && [globalContent, noted, stories].every(isBlank) && isThreadBlank(twitterThread);
