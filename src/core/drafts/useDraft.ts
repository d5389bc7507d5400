import { useCallback, useEffect, useReducer, useRef, useSyncExternalStore } from 'react';
import { isDeepEqual } from '@/shared/utils/isDeepEqual';
import { type DraftKind, drafts } from './drafts';
import { type KeptRecord, whenRead } from './KeptRecord';

const watchDraft = (draft: KeptRecord<object>, onChange: () => void) => {
  const watching = draft.changed$.subscribe(onChange);
  draft.viewers += 1;
  return () => {
    watching.unsubscribe();
    draft.viewers -= 1;
    // Another component may take over in this very moment.
    Promise.resolve().then(() => drafts.leave(draft));
  };
};

const textOf = (value?: { text?: string | null }) => value?.text ?? '';

/**
 * The unsent text of a record, for a form that takes its value once: give the form `version` as its key, and it starts
 * anew when the text was sent or written elsewhere. When `goesOn`, it still ends with what the member had written, and the
 * keyboard should stay. Writing draws nothing.
 */
export const useDraft = <Kind extends DraftKind>(recordId: string | undefined, kind: Kind) => {
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  const draft = recordId ? drafts.of(recordId, kind) : undefined;
  const { value, isReady = false, isSending = false } = draft ?? {};
  const shown = useRef({ draft, value, isReady, isSending, version: 0, goesOn: false });
  const { current: before } = shown;
  const isReplaced = before.draft !== draft || before.value !== value;
  shown.current = {
    draft,
    value,
    isReady,
    isSending,
    version: before.version + Number(isReplaced),
    goesOn: isReplaced
      ? before.draft === draft && !!textOf(value) && textOf(value).endsWith(textOf(before.value))
      : before.goesOn,
  };

  useEffect(() => {
    if (!draft) return;
    const redrawWhenNew = () => {
      const { current } = shown;
      const isNew =
        draft.value !== current.value ||
        draft.isReady !== current.isReady ||
        draft.isSending !== current.isSending;
      if (isNew) redraw();
    };
    const stopWatching = watchDraft(draft, redrawWhenNew);
    const reading = whenRead(draft).subscribe(() => draft.bringBack());
    redrawWhenNew();
    return () => {
      stopWatching();
      reading.unsubscribe();
    };
  }, [draft]);

  const write = useCallback(
    (next: NonNullable<typeof value>) => {
      // Two forms that both report what they were given would else start each other anew, without end.
      if (!draft || isDeepEqual(draft.value, next)) return;
      // Forms change the value that they handed over.
      const copy = { ...next };
      shown.current.value = copy;
      draft.write(copy);
    },
    [draft],
  );

  const { version, goesOn } = shown.current;
  return { value, isReady, isSending, version, goesOn, write };
};

/** What one reads of a draft that another component shows: writing it draws nothing here. */
const useWatched = <Held extends KeptRecord<object>, Value>(draft: Held, read: (draft: Held) => Value) => {
  const watch = useCallback((onChange: () => void) => watchDraft(draft, onChange), [draft]);
  return useSyncExternalStore(watch, () => read(draft));
};

/** Whether older words of the member wait behind those that they have written since. */
export const useHasOlderWords = (recordId: string, kind: DraftKind) =>
  useWatched(drafts.of(recordId, kind), ({ hasOlder }) => hasOlder);

const isBegun = ({ value }: { value?: { text?: string | null; medias?: unknown[] } }) =>
  !!value?.text || !!value?.medias?.length;

export const useIsDraftBegun = (recordId: string, kind: DraftKind) =>
  useWatched(drafts.of(recordId, kind), isBegun);

/** Whether a text or pictures for the record wait to be finished. */
export const useIsWriting = (recordId: string) => {
  const isReplying = useIsDraftBegun(recordId, 'reply');
  const isNoting = useIsDraftBegun(recordId, 'note');
  return isReplying || isNoting;
};

/** A macro whose note is there, but which may not have run. */
export const useUnrunMacro = (recordId: string) =>
  useWatched(drafts.noteOf(recordId), ({ unrun }) => unrun[0]);

const isKnown = ({ isReady }: { isReady: boolean }) => isReady;

/** Whether the member has left something there to finish. Nobody knows as long as the device has not told. */
export const useHasUnfinished = (recordId: string): boolean | undefined => {
  const isWriting = useIsWriting(recordId);
  const hasUnrunMacro = !!useUnrunMacro(recordId);
  const isReplyKnown = useWatched(drafts.of(recordId, 'reply'), isKnown);
  const isNoteKnown = useWatched(drafts.noteOf(recordId), isKnown);
  return isWriting || hasUnrunMacro || (isReplyKnown && isNoteKnown ? false : undefined);
};

/** Of the member who is signed in now: by the time of an answer, it may be another one. */
export const useErrands = () => drafts.errands;

export const useFailures = () => {
  useWatched(drafts.errands, ({ value }) => value);
  return drafts.errands.failures;
};
