import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { AppState } from 'react-native';
import { debounceTime } from 'rxjs';
import { drafts } from '@/core/drafts/drafts';
import { PostOutbox } from '@/core/drafts/PostOutbox';
import type { ComposeInitializerValue } from '@/shared/compose/initialForm';
import type { ComposeRouteParams } from '@/shared/compose/initializer';
import { isDraft } from '@/shared/compose/startValue';
import { isUnsentDraft, NO_DRAFT } from '@/shared/compose/storedDrafts';
import type { PublishPost } from '@/shared/records/publishPost';
import { entityOf } from '@/store/core/entityAdapter';
import { useAppStore } from '@/store/core/hooks';
import { spacePrefsActions } from '@/store/workspace/spacePrefs/actions';
import { spacePrefsSelectors } from '@/store/workspace/spacePrefs/slice';
import type { EditPlace, OpenedPost } from '../sending/unsentDrafts';
import type { ComposePageForm } from './ComposePageForm';

const REST_MS = 300;

type Opened = { spaceId: string } & EditPlace & ComposeInitializerValue;

type DraftSlot = 'composeValueV2' | 'composeTwitterThreadsV2';

/** Where a composition is kept, and the name under which its uploads and its sending are known. */
interface Place {
  recordId: string;
  outbox: PostOutbox;
  read?: () => string | undefined;
  write?: (draft: string) => void;
  /** Whether the member finds it again after they have left. Else it waits only for whom the system has ended the app. */
  isKept: boolean;
  /** What leads back to it, if that is not the way in which it was opened. */
  route?: ComposeRouteParams;
}

let nextId = 1;

/** What a composition is kept in that has no draft: it ends with its page. */
const createPassingPlace = (): Place => {
  // An id that no earlier run of the app has used: what was picked then would arrive here.
  const recordId = `passing${Date.now()}-${nextId++}`;
  const outbox = new PostOutbox(recordId);
  outbox.hide();
  return { recordId, outbox, isKept: false };
};

/** Where a stored post, or a copy of it, is kept. As long as it is as it was opened, there is nothing to keep. */
const createEditPlace = (
  form: ComposePageForm,
  recordId: string,
  mode: OpenedPost['mode'],
  post: PublishPost,
): Place => {
  const edit = drafts.editOf(recordId);
  const outbox = drafts.outboxOf(recordId);
  const write = (draft: string) => {
    const isCopy = mode === 'duplicatePost';
    edit.write(
      draft === NO_DRAFT || !form.isChanged ? {} : { unsaved: { post, opened: form.opened, draft, isCopy } },
    );
    // The next copy is another post.
    if (draft === NO_DRAFT && outbox.value) outbox.forget();
  };
  const read = () => edit.value?.unsaved?.draft;
  return { recordId, outbox, read, write, isKept: false, route: { mode, param: post.id, editId: recordId } };
};

const findPlace = (
  opened: Opened | undefined,
  passing: Place,
  form: ComposePageForm,
  store: ReturnType<typeof useAppStore>,
): Place => {
  if (!opened) return passing;
  const { mode, spaceId, editId, unsaved, value } = opened;
  if (mode === 'postId') return createEditPlace(form, value.id, mode, unsaved?.post ?? value);
  const slot: DraftSlot = mode.startsWith('twitterThreads') ? 'composeTwitterThreadsV2' : 'composeValueV2';
  const recordId = `${spaceId}/${slot}`;
  const outbox = drafts.outboxOf(recordId);
  const read = () => entityOf(spacePrefsSelectors.entities(store.getState()), spaceId)?.[slot];
  // What waits there, or is on its way from there, is another post.
  const isTaken = outbox.isSending || isUnsentDraft(read());
  if (mode === 'duplicatePost') {
    const copy = editId ? createEditPlace(form, editId, mode, unsaved?.post ?? value) : passing;
    // Nothing leads back to the draft of a thread.
    const isThread = value.type === 'twitterThreads';
    if (isTaken || isThread || unsaved || copy.outbox.unsure.length > 0) return copy;
  } else if (isTaken && !isDraft(mode)) return passing;
  const write = (draft: string) =>
    store.dispatch(spacePrefsActions.updateComposeValue({ spaceId, data: { [slot]: draft } }));
  // Nothing in this app leads back to a thread.
  return { recordId, outbox, read, write, isKept: slot === 'composeValueV2' };
};

/**
 * Keeps what a member composes on the device, where it waits for them. While an unsent new post takes the place of the
 * draft, a copy waits beside its post, and what was opened from anything else ends with its page.
 */
export const useStoredDraft = (form: ComposePageForm, opened: Opened | undefined) => {
  const store = useAppStore();
  const isStopped = useRef(false);
  const hasWritten = useRef(false);
  const [passing] = useState(createPassingPlace);
  const place = useMemo(() => findPlace(opened, passing, form, store), [form, opened, passing, store]);
  const { recordId, outbox, isKept, route, read, write } = place;
  const isResumed = !!opened?.unsaved;

  /** Answers the draft as it is stored from now on. */
  const save = useCallback(
    (isGoingOut = false) => {
      const stored = read?.();
      // On its way it stays as it was sent: by that it is known afterwards.
      if (!write || isStopped.current || outbox.isSending) return stored;
      // What was only looked at is no draft yet. What was taken away again has to be gone there too.
      if (!form.isChanged && !isGoingOut && !hasWritten.current && !isResumed) return stored;
      hasWritten.current = true;
      const draft = JSON.stringify(form.value);
      if (draft !== stored) write(draft);
      return draft;
    },
    [form, isResumed, outbox, read, write],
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

  /** For a medium that is up after the member has left. */
  const fillPlace = useCallback(
    (place: string, mediaId: string) => {
      const stored = read?.();
      const draft = stored?.replaceAll(JSON.stringify(place), JSON.stringify(mediaId));
      if (draft && draft !== stored && !isStopped.current) write?.(draft);
    },
    [read, write],
  );

  return useMemo(
    () => ({ recordId, outbox, isKept, route, read, save, clear, fillPlace }),
    [clear, fillPlace, isKept, outbox, read, recordId, route, save],
  );
};
