import { EMPTY, filter, map, type Observable, switchMap } from 'rxjs';
import { AsyncStorage } from '@/core/storage/asyncStorage';
import { type PickerAnswer, takePendingPick } from '@/platform/mediaPicker';
import type { PickedMedia } from './PickedMedia';

type Kind = 'photo' | 'video';

export const toPickedMedia = ({ assets }: PickerAnswer, mediaType: Kind): PickedMedia | undefined => {
  const { fileName, uri, type, ...rest } = assets?.[0] ?? {};
  return fileName && uri && type ? { asset: { ...rest, fileName, uri, type }, mediaType } : undefined;
};

interface OpenLibrary {
  recordId: string;
  mediaType: Kind;
}

/** Only the last one that was opened can have an answer left. The note goes with the drafts when somebody else signs in. */
const KEY = 'member/openLibrary';

/** What this run of the app has opened answers by itself. */
let isOwn = false;

/** Android may end the app behind its photo library, and keeps what was chosen there for the next run. */
export const noteOpenLibrary = (opened: OpenLibrary) => {
  isOwn = true;
  AsyncStorage.setItem(KEY, opened).subscribe({ error: () => {} });
};

export const noteClosedLibrary = () => AsyncStorage.removeItem(KEY);

/** What was chosen for this record when the app ended; nothing if there is none. */
export const takeInterruptedPick = (recordId: string): Observable<PickedMedia> => {
  if (isOwn) return EMPTY;
  return AsyncStorage.getItem<OpenLibrary>(KEY).pipe(
    switchMap((noted) => {
      if (noted?.recordId !== recordId || isOwn) return EMPTY;
      isOwn = true;
      noteClosedLibrary();
      return takePendingPick().pipe(map((answer) => toPickedMedia(answer, noted.mediaType)));
    }),
    filter((picked) => picked !== undefined),
  );
};
