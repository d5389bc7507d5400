import { EMPTY, filter, map, type Observable, switchMap } from 'rxjs';
import { AsyncStorage } from '@/core/storage/asyncStorage';
import { type PickerAnswer, takePendingPick } from '@/platform/mediaPicker';
import type { PickedMedia } from './PickedMedia';

type Kind = 'photo' | 'video';

export const toPickedMedia = ({ assets }: PickerAnswer, mediaType: Kind): PickedMedia | undefined => {
  const { fileName, uri, type, ...rest } = assets?.[0] ?? {};
  return fileName && uri && type ? { asset: { ...rest, fileName, uri, type }, mediaType } : undefined;
};

/** It goes with the record's drafts when somebody else signs in. */
const keyOf = (recordId: string) => `${recordId}/openLibrary`;

/** What this run of the app has opened answers by itself. */
const opened = new Set<string>();

/** Android may end the app behind its photo library, and keeps what was chosen there for the next run. */
export const noteOpenLibrary = (recordId: string, mediaType: Kind) => {
  opened.add(recordId);
  AsyncStorage.setItem(keyOf(recordId), { mediaType }).subscribe({ error: () => {} });
};

export const noteClosedLibrary = (recordId: string) => AsyncStorage.removeItem(keyOf(recordId));

/** What was chosen for this record when the app ended; nothing if there is none. */
export const takeInterruptedPick = (recordId: string): Observable<PickedMedia> => {
  if (opened.has(recordId)) return EMPTY;
  return AsyncStorage.getItem<{ mediaType: Kind }>(keyOf(recordId)).pipe(
    switchMap((noted) => {
      if (!noted || opened.has(recordId)) return EMPTY;
      opened.add(recordId);
      noteClosedLibrary(recordId);
      return takePendingPick().pipe(map((answer) => toPickedMedia(answer, noted.mediaType)));
    }),
    filter((picked) => picked !== undefined),
  );
};
