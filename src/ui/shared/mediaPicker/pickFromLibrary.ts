import { finalize } from 'rxjs';
import type { Logger } from '@/core/logger/logger';
import { launchImageLibrary } from '@/platform/mediaPicker';
import { noteClosedLibrary, noteOpenLibrary, toPickedMedia } from './interruptedPick';
import type { PickedMedia } from './PickedMedia';

interface Options {
  /** Whose media they are to be. */
  recordId?: string;
  mediaType: 'photo' | 'video';
  logger: Logger;
  onSelected: (picked: PickedMedia) => void;
  /** The library did not open. */
  onFail?: () => void;
  dismiss: () => void;
}

/** Lets the member choose one photo or video of the device. The sheet closes in any case. */
export const pickFromLibrary = ({ recordId, mediaType, logger, onSelected, onFail, dismiss }: Options) => {
  if (recordId !== undefined) noteOpenLibrary({ recordId, mediaType });
  const fail = (...details: unknown[]) => {
    logger.error('Media picker error', ...details);
    onFail?.();
  };
  launchImageLibrary({ mediaType })
    .pipe(
      finalize(() => {
        noteClosedLibrary();
        dismiss();
      }),
    )
    .subscribe({
      next: (answer) => {
        if (answer.errorCode) fail(answer.errorCode, answer.errorMessage);
        const picked = toPickedMedia(answer, mediaType);
        if (picked) onSelected(picked);
      },
      error: fail,
    });
};
