import Storage from '@react-native-async-storage/async-storage';
import { catchError, defer, type Observable, of, retry, switchMap, timeout } from 'rxjs';
import { isEmptyDraft, isTextKey } from '@/core/drafts/removeEmptyDrafts';
import type { StoredComposeDrafts } from '@/shared/compose/storedDrafts';
import { parseStored } from '@/shared/utils/parseStored';
import { localDataOwner$ } from '@/store/workspace/user/localDataOwner';

const LONGEST_TEXTS_WAIT_MS = 10_000;

/** A damaged entry holds nothing that a member would get back. */
const readEntry = <Value>(text: string | null): Partial<Value> => {
  try {
    return (text && parseStored<Value>(text)) || {};
  } catch {
    return {};
  }
};

type SpacePrefs = { entities: Record<string, StoredComposeDrafts | undefined> };

const hasUnsentTexts = async () => {
  const entries = await Storage.multiGet((await Storage.getAllKeys()).filter(isTextKey));
  if (entries.some(([, text]) => !isEmptyDraft(text))) return true;
  const { entities = {} } = readEntry<SpacePrefs>(await Storage.getItem('spacePrefs'));
  const posts = Object.values(entities).flatMap(
    // An older app has left the other one, which the composer still opens.
    (prefs) => prefs?.composeValueV2 || prefs?.composeValueV1 || [],
  );
  if (posts.length === 0) return false;
  const { isUnsentDraft } = await import('../laterPages');
  return posts.some(isUnsentDraft);
};

/**
 * Who wrote the unsent texts that the device keeps: they go when somebody else signs in. Undefined when there are none,
 * null when nobody knows whose they are.
 */
export const writerOfUnsentTexts$: Observable<string | null | undefined> = defer(hasUnsentTexts).pipe(
  retry(1),
  timeout(LONGEST_TEXTS_WAIT_MS),
  switchMap((hasTexts) => (hasTexts ? localDataOwner$ : of(undefined))),
  // In doubt there is something to lose.
  catchError(() => of(null)),
);
