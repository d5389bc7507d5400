import { useEffect } from 'react';
import { throttleTime } from 'rxjs';
import { unkept$ } from '@/core/drafts/KeptRecord';
import { useIntl } from '@/i18n/useIntl';
import { SnackbarDuration, useSnackbar } from '@/ui/shared/feedback/useSnackbar';

/** Each letter is kept by itself, and refused by itself. */
const PAUSE_MS = 60_000;

/** Tells the member when the device does not keep their words. */
export const useUnkeptDrafts = () => {
  const [, tell] = useSnackbar(useIntl().formatMessage({ id: 'draft.unkept' }), {
    duration: SnackbarDuration.LONG,
  });
  useEffect(() => {
    const listening = unkept$.pipe(throttleTime(PAUSE_MS)).subscribe(() => tell());
    return () => listening.unsubscribe();
  }, [tell]);
};
