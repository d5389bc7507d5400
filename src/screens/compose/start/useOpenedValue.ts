import { useEffect, useRef, useState } from 'react';
import { catchError, defaultIfEmpty, EMPTY, forkJoin, map, type Observable, of, takeUntil, tap } from 'rxjs';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { MediaApiService } from '@/api/mediaServices';
import { type Logger, useLogger } from '@/core/logger/logger';
import { COMPOSE_V1_INITIAL_VALUE } from '@/shared/compose/initialValues';
import { getComposeMediaIds, getComposeStartValue } from '@/shared/compose/startValue';
import type { MediaEntity } from '@/shared/records/media';
import { entityOf } from '@/store/core/entityAdapter';
import { useAppStore } from '@/store/core/hooks';
import { mediasActions } from '@/store/publish/medias/actions';
import { normalizeMedias } from '@/store/publish/medias/mediasUtils';
import { mediasSelectors } from '@/store/publish/medias/slice';
import { startMediaSession } from '@/store/publish/medias/useMediaSession';
import type { ComposePageForm } from '../page/ComposePageForm';
import type { ComposeInitializerValue } from './useComposeInitializerResolver';

const fetchMedias = (
  mediaApi: Pick<MediaApiService, 'getById'>,
  ids: readonly string[],
  logger: Logger,
): Observable<MediaEntity[]> =>
  forkJoin(
    ids.map((id) =>
      mediaApi.getById(id).pipe(
        catchError((error) => {
          logger.error('Failed to fetch media during hydration', id, error);
          return EMPTY;
        }),
        defaultIfEmpty(undefined),
      ),
    ),
  ).pipe(
    defaultIfEmpty([]),
    map((medias) => medias.flatMap((media) => media ?? [])),
  );

/**
 * Puts what the composer starts from into its form, once the store knows every medium of it. What comes later, as when
 * channels were read again, takes nothing away from a member who has begun to write. Answers what is open now.
 */
export const useOpenedValue = (form: ComposePageForm, resolved: ComposeInitializerValue | undefined) => {
  const store = useAppStore();
  const logger = useLogger();
  const mediaApi = useApiService(MediaApiService);
  const [opened, setOpened] = useState<ComposeInitializerValue>();
  const isOpen = useRef(false);

  useEffect(() => {
    logger.debug('resolveValue', resolved);
    if (!resolved) return;
    const { value, mediasToNormalize } = resolved.value
      ? getComposeStartValue(resolved)
      : { value: COMPOSE_V1_INITIAL_VALUE, mediasToNormalize: [] };
    if (mediasToNormalize.length > 0)
      store.dispatch(mediasActions.addMany(normalizeMedias(mediasToNormalize)));
    const ids = getComposeMediaIds(value);
    const { revision = 0, itemInvalidations } = store.getState().medias;
    const session = startMediaSession(store, ids);
    const missing = ids.filter((id) => !entityOf(mediasSelectors.entities(store.getState()), id));
    const opening = (missing.length > 0 ? fetchMedias(mediaApi, missing, logger) : of([]))
      .pipe(
        takeUntil(session.ended$),
        tap((medias) => {
          if (medias.length === 0) return;
          const entities = normalizeMedias(medias);
          store.dispatch(mediasActions.upsertManyForSession({ entities, revision, itemInvalidations }));
        }),
      )
      .subscribe(() => {
        if (isOpen.current && form.isChanged) return;
        isOpen.current = true;
        form.open(value);
        setOpened(resolved);
      });
    return () => opening.unsubscribe();
  }, [form, logger, mediaApi, resolved, store]);

  return opened;
};
