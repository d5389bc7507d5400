import { useCallback, useEffect, useRef, useState } from 'react';
import { ReplaySubject, race, take, takeUntil, timer } from 'rxjs';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { MediaApiService } from '@/api/mediaServices';
import { drafts } from '@/core/drafts/drafts';
import { useLogger } from '@/core/logger/logger';
import { useIntl } from '@/i18n/useIntl';
import { getComposeMediaIds, getComposeStartValue } from '@/shared/compose/startValue';
import { resumeEdit } from '@/shared/compose/storedDrafts';
import { isUploadPlace } from '@/shared/utils/media/MediaUploadQueueItem';
import { entityOf } from '@/store/core/entityAdapter';
import { useAppStore } from '@/store/core/hooks';
import { mediasActions } from '@/store/publish/medias/actions';
import { normalizeMedias } from '@/store/publish/medias/mediasUtils';
import { mediasSelectors } from '@/store/publish/medias/slice';
import { startMediaSession } from '@/store/publish/medias/useMediaSession';
import { SnackbarDuration, useSnackbar } from '@/ui/shared/feedback/useSnackbar';
import { mediaUploadQueues } from '@/ui/shared/mediaUpload/MediaUploadQueue';
import type { ComposePageForm } from '../form/ComposePageForm';
import { type MediaRead, readMedias } from './readMedias';
import type { ComposeInitializerValue } from './useComposeInitializerResolver';

const LONGEST_MEDIA_WAIT_MS = 5_000;

export type StartInSpace = ComposeInitializerValue & { spaceId: string };

/** Tells of what was opened: the member would wonder where their picture is, or whose words these are. */
const useNotice = (isDue: boolean, message: string) => {
  const [, showNotice] = useSnackbar(message, { duration: SnackbarDuration.LONG });
  useEffect(() => {
    if (isDue) showNotice();
  }, [isDue, showNotice]);
};

/**
 * Puts what the composer starts from into its form, once the store knows every medium of it. What comes later, as when
 * channels were read again, takes nothing away from a member who has begun to write. Answers what is open now.
 */
export const useOpenedValue = (form: ComposePageForm, resolved: StartInSpace | undefined) => {
  const store = useAppStore();
  const logger = useLogger();
  const mediaApi = useApiService(MediaApiService);
  const [opened, setOpened] = useState<StartInSpace>();
  const isOpen = useRef(false);
  const { formatMessage } = useIntl();
  const [isIncomplete, setIncomplete] = useState(false);
  const [isCutOff, setCutOff] = useState(false);
  const [isResumed, setResumed] = useState(false);

  /** Of the files that were going up when the draft was left. */
  const settlePlaces = useCallback(
    (places: readonly string[]) => {
      for (const place of places) {
        const mediaId = mediaUploadQueues.lookAtPlace(place);
        if (mediaId) form.fillPlace(place, mediaId);
      }
      const lost = places.filter((place) => !mediaUploadQueues.lookAtPlace(place));
      if (lost.length === 0) return;
      form.takeOutMedias(lost);
      setCutOff(true);
    },
    [form],
  );

  const applyInitializer = useCallback(
    (initializer: StartInSpace) => {
      const { value, mediasToNormalize } = getComposeStartValue(initializer);
      if (mediasToNormalize.length > 0) {
        store.dispatch(mediasActions.addMany(normalizeMedias(mediasToNormalize)));
      }
      const { editId, unsaved } = initializer;
      const resumed = unsaved && resumeEdit(value, unsaved);
      const all = getComposeMediaIds(resumed ?? value);
      const ids = all.filter((id) => !isUploadPlace(id));
      const { revision = 0, itemInvalidations } = store.getState().medias;
      const { isCurrent: isCurrentSession, ended$ } = startMediaSession(store, ids);
      const missing = ids.filter((id) => !entityOf(mediasSelectors.entities(store.getState()), id));
      const read$ = new ReplaySubject<MediaRead[]>();
      const reading = readMedias(mediaApi, missing, logger).pipe(takeUntil(ended$)).subscribe(read$);
      reading.add(
        read$.subscribe((reads) => {
          const entities = normalizeMedias(reads.flatMap(({ media }) => media ?? []));
          store.dispatch(mediasActions.upsertManyForSession({ entities, revision, itemInvalidations }));
        }),
      );
      // A picture that is slow to come keeps nobody from their text.
      const isTime$ = race(read$, timer(LONGEST_MEDIA_WAIT_MS)).pipe(take(1));
      reading.add(
        isTime$.subscribe(() => {
          if (!isCurrentSession() || (isOpen.current && form.isChanged)) return;
          isOpen.current = true;
          form.open(value, resumed);
          settlePlaces(all.filter(isUploadPlace));
          if (editId && unsaved && !resumed) drafts.editOf(editId).write({});
          setResumed(!!resumed);
          setOpened({ ...initializer, unsaved: resumed && unsaved });
        }),
      );
      reading.add(
        read$.subscribe((reads) => {
          const gone = reads.filter(({ isGone }) => isGone).map(({ id }) => id);
          if (gone.length === 0) return;
          form.takeOutMedias(gone);
          setIncomplete(true);
        }),
      );
      return reading;
    },
    [form, logger, mediaApi, settlePlaces, store],
  );

  useNotice(isResumed, formatMessage({ id: 'compose.editResumed' }));
  useNotice(isIncomplete, formatMessage({ id: 'compose.mediaGone' }));
  useNotice(isCutOff, formatMessage({ id: 'media.uploadsCutOff' }));
  useEffect(() => {
    logger.debug('resolveValue', resolved);
    if (!resolved) return;
    const applying = applyInitializer(resolved);
    return () => applying.unsubscribe();
  }, [applyInitializer, logger, resolved]);

  return opened;
};
