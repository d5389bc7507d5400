import { useCallback, useEffect, useMemo, useRef } from 'react';
import { AppState } from 'react-native';
import { debounceTime } from 'rxjs';
import { drafts } from '@/core/drafts/drafts';
import { addMediaToDraft, isUnsentDraft } from '@/shared/compose/storedDrafts';
import { entityOf } from '@/store/core/entityAdapter';
import { useAppStore } from '@/store/core/hooks';
import { spacePrefsActions } from '@/store/workspace/spacePrefs/actions';
import { spacePrefsSelectors } from '@/store/workspace/spacePrefs/slice';
import { mediaUploadQueues } from '@/ui/shared/mediaUpload/MediaUploadQueue';
import { NO_DRAFT } from '../start/unsentDrafts';
import type { ComposeInitializerValue } from '../start/useComposeInitializerResolver';
import type { ComposePageForm } from './ComposePageForm';

const REST_MS = 300;

export type DraftSlot = 'composeValueV2' | 'composeTwitterThreadsV2';

const isThread = ({ mode, value }: ComposeInitializerValue) =>
  mode.startsWith('twitterThreads') ||
  (mode === 'duplicatePost' && (value as { type?: string } | null)?.type === 'twitterThreads');

/** Whether the composer shows the stored draft itself. */
const isDraft = ({ mode }: ComposeInitializerValue) => /^(composeValue|twitterThreadsValue)/.test(mode);

/** Where a composition is kept, and the name under which its uploads and its sending are known. */
const findPlace = (opened: ComposeInitializerValue | undefined, store: ReturnType<typeof useAppStore>) => {
  if (!opened) return { recordId: 'opening' };
  const { mode, spaceId, value } = opened;
  if (mode === 'postId') return { recordId: value.id };
  const slot: DraftSlot = isThread(opened) ? 'composeTwitterThreadsV2' : 'composeValueV2';
  const read = () => entityOf(spacePrefsSelectors.entities(store.getState()), spaceId)?.[slot];
  if (!isDraft(opened) && isUnsentDraft(read())) return { recordId: `${spaceId}/${mode}` };
  const write = (draft: string) =>
    store.dispatch(spacePrefsActions.updateComposeValue({ spaceId, data: { [slot]: draft } }));
  return { recordId: `${spaceId}/${slot}`, read, write };
};

/**
 * Keeps what a member composes on the device, where it waits for them. An edited post has no draft, and neither has a
 * copy while an unsent new post takes its place.
 */
export const useStoredDraft = (form: ComposePageForm, opened: ComposeInitializerValue | undefined) => {
  const store = useAppStore();
  const isStopped = useRef(false);
  const hasWritten = useRef(false);
  const { recordId, read, write } = useMemo(() => findPlace(opened, store), [opened, store]);
  const outbox = drafts.outboxOf(recordId);

  /** Answers the draft as it is stored from now on. */
  const save = useCallback(
    (isGoingOut = false) => {
      const stored = read?.();
      // On its way it stays as it was sent: by that it is known afterwards.
      if (!write || isStopped.current || outbox.isSending) return stored;
      // What was only looked at is no draft yet. What was taken away again has to be gone there too.
      if (!form.isChanged && !isGoingOut && !hasWritten.current) return stored;
      hasWritten.current = true;
      const draft = JSON.stringify(form.value);
      if (draft !== stored) write(draft);
      return draft;
    },
    [form, outbox, read, write],
  );

  /** For a draft that was sent. Another one that stands there meanwhile stays. */
  const clear = useCallback(
    (sent: string | undefined) => {
      isStopped.current = true;
      if (sent && read?.() === sent) write?.(NO_DRAFT);
    },
    [read, write],
  );

  useEffect(() => {
    const saving = form.changed$.pipe(debounceTime(REST_MS)).subscribe(() => save());
    // Whoever leaves may not come back: the system can end the app behind them.
    const leaving = AppState.addEventListener('change', () => save());
    return () => {
      saving.unsubscribe();
      leaving.remove();
      save();
    };
  }, [form, save]);

  // A picture may be up only after the member has left: then it goes into the draft that waits for them.
  useEffect(() => {
    mediaUploadQueues.whenUnheard(recordId, () => false);
    return () =>
      mediaUploadQueues.whenUnheard(recordId, ({ id }, form) => {
        const draft = isStopped.current ? undefined : addMediaToDraft(read?.(), form, id);
        if (draft) write?.(draft);
        return !!draft && !!write;
      });
  }, [read, recordId, write]);

  return useMemo(
    () => ({ recordId, outbox, isKept: !!write, read, save, clear }),
    [clear, outbox, read, recordId, save, write],
  );
};
