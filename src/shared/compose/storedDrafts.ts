import { type Observable, of } from 'rxjs';
import type { ComposePageValueV1 } from '@/shared/records/composeValue';
import type { UnsavedEdit } from '@/shared/records/draft';
import { migrateStoredEntityRefs } from '@/shared/utils/migrateStoredEntityRefs';
import { parseStored } from '@/shared/utils/parseStored';
import { withNews } from '@/shared/utils/withNews';
import { hasContent, isUntouched } from './composePage';
import type { ComposeInitializerValue } from './initialForm';
import { withNames } from './mentions';
import type { OldestPostDraft, OldestThreadDraft } from './oldestDrafts';

/** JSON; `NO_DRAFT` once it was sent. */
export type StoredComposeDraft = string;

export const NO_DRAFT: StoredComposeDraft = 'null';

/** The drafts of one space. Only the V2 ones are still written. */
export type StoredComposeDrafts = {
  composeValueV2?: StoredComposeDraft;
  composeTwitterThreadsV2?: StoredComposeDraft;
  composeValueV1?: StoredComposeDraft;
  composeTwitterThreadsV1?: StoredComposeDraft;
  composeValue?: StoredComposeDraft;
  composeTwitterThreads?: StoredComposeDraft;
};

const isStored = (text: unknown): text is StoredComposeDraft => typeof text === 'string' && text !== '';

/** Null when nothing is stored; throws for a damaged text. */
export const parseStoredDraft = <Draft>(text: unknown): Draft | null =>
  isStored(text) ? migrateStoredEntityRefs(parseStored(text)) : null;

const readOr = <Value>(read: () => Value, damaged: Value): Value => {
  try {
    return read();
  } catch {
    return damaged;
  }
};

type Draft = ComposePageValueV1;

/** Whether a stored draft holds words or pictures that a member would miss. */
export const isUnsentDraft = (text: StoredComposeDraft | undefined) => {
  const draft = readOr(() => parseStoredDraft<Partial<Draft>>(text), null);
  return draft !== null && hasContent(draft);
};

/**
 * The names under which the device keeps copies of a stored post. What is changed of the post itself has the id of the post.
 * There are two: whoever copies a post again while a copy is on its way writes another one.
 */
export const copyIdsOf = (postId: string) => [`copy/${postId}`, `copy2/${postId}`];

/**
 * What the member has changed, in the stored post as it is opened now: what others did to the rest of it stays. Nothing
 * when the post has it all, as after an answer that was lost.
 */
export const resumeEdit = (now: Draft, { opened, draft }: UnsavedEdit): Draft | undefined => {
  const changed = readOr(() => parseStoredDraft<Draft>(draft), null);
  const resumed = changed && (withNews(now, opened, changed) as Draft);
  return resumed && !isUntouched(now, resumed) ? resumed : undefined;
};

/**
 * The same changes, for a copy of the post. A post is edited in the form of its channel alone; a copy begins with the form
 * for all.
 */
export const toUnsavedCopy = (unsaved: UnsavedEdit): UnsavedEdit => {
  const { post, opened, draft, isCopy } = unsaved;
  if (isCopy) return unsaved;
  const { network = '' } = post.channel ?? {};
  const withFormForAll = (page: Draft): Draft => {
    const own = page.composeFormSn[network];
    if (!own) return page;
    const { formattedText: _text, textEntities: _entities, linkSettingsExtras: _cards, ...form } = own;
    const composeFormGlobal = { ...form, text: withNames(own) };
    // Whoever adds a channel has the new words there, too.
    const forms = Object.keys(page.composeFormSn).map((name) => [name, composeFormGlobal]);
    return {
      ...page,
      composeFormGlobal,
      composeFormSn: { ...Object.fromEntries(forms), [network]: own },
    };
  };
  const changed = readOr(() => parseStoredDraft<Draft>(draft), null);
  return {
    post,
    opened: withFormForAll(opened),
    draft: changed ? JSON.stringify(withFormForAll(changed)) : draft,
    isCopy: true,
  };
};

/** The newest draft of each kind, in the form in which the composer is opened with it. */
export const composeDraftSources = (stored: StoredComposeDrafts | null | undefined) => {
  const drafts = stored ?? {};
  const postDraft = (): ComposeInitializerValue =>
    isStored(drafts.composeValueV2)
      ? { mode: 'composeValueV2', value: parseStoredDraft<Draft>(drafts.composeValueV2) }
      : { mode: 'composeValueV1', value: parseStoredDraft<Draft>(drafts.composeValueV1) };
  const threadDraft = (): ComposeInitializerValue => {
    if (isStored(drafts.composeTwitterThreadsV2)) {
      return {
        mode: 'twitterThreadsValueV2',
        value: parseStoredDraft<Draft>(drafts.composeTwitterThreadsV2),
      };
    }
    return isStored(drafts.composeTwitterThreadsV1)
      ? { mode: 'twitterThreadsValueV1', value: parseStoredDraft<Draft>(drafts.composeTwitterThreadsV1) }
      : { mode: 'twitterThreads', value: { twitterThreads: true } };
  };
  const oldest = <Oldest>(text: unknown): Observable<Oldest | null> =>
    of(readOr(() => parseStoredDraft<Oldest>(text), null));
  return {
    spacePrefComposeValue$: oldest<OldestPostDraft>(drafts.composeValue),
    spacePrefTwitterThreads$: oldest<OldestThreadDraft>(drafts.composeTwitterThreads),
    spacePrefComposeValueV1$: of<ComposeInitializerValue>({
      mode: 'composeValueV1',
      value: readOr(() => parseStoredDraft<Draft>(drafts.composeValueV1), null),
    }),
    spacePrefComposeValueV2$: of(readOr(postDraft, { mode: 'composeValueV2', value: null })),
    spacePrefTwitterThreadsV2$: of(
      readOr(threadDraft, { mode: 'twitterThreads', value: { twitterThreads: true } }),
    ),
  };
};
