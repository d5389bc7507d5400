import { useCallback, useEffect, useRef, useState } from 'react';
import {
  catchError,
  defaultIfEmpty,
  EMPTY,
  forkJoin,
  map,
  type Observable,
  ReplaySubject,
  race,
  takeUntil,
  timer,
} from 'rxjs';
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

const LONGEST_WAIT_MS = 5_000;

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

  const applyInitializer = useCallback(
    (initializer: ComposeInitializerValue) => {
      const { value, mediasToNormalize } = initializer.value
        ? getComposeStartValue(initializer)
        : { value: COMPOSE_V1_INITIAL_VALUE, mediasToNormalize: [] };
      if (mediasToNormalize.length > 0) {
        store.dispatch(mediasActions.addMany(normalizeMedias(mediasToNormalize)));
      }
      const ids = getComposeMediaIds(value);
      const { revision = 0, itemInvalidations } = store.getState().medias;
      const { isCurrent: isCurrentSession, ended$ } = startMediaSession(store, ids);
      const missing = ids.filter((id) => !entityOf(mediasSelectors.entities(store.getState()), id));
      const fetched$ = new ReplaySubject<MediaEntity[]>();
      const fetching = fetchMedias(mediaApi, missing, logger).pipe(takeUntil(ended$)).subscribe(fetched$);
      fetching.add(
        fetched$.subscribe((medias) => {
          const entities = normalizeMedias(medias);
          store.dispatch(mediasActions.upsertManyForSession({ entities, revision, itemInvalidations }));
        }),
      );
      // A picture that is slow to come keeps nobody from their text.
      fetching.add(
        race(fetched$, timer(LONGEST_WAIT_MS)).subscribe(() => {
          if (!isCurrentSession() || (isOpen.current && form.isChanged)) return;
          isOpen.current = true;
          form.open(value);
          setOpened(initializer);
        }),
      );
      return fetching;
    },
    [form, logger, mediaApi, store],
  );

  useEffect(() => {
    logger.debug('resolveValue', resolved);
    if (!resolved) return;
    const applying = applyInitializer(resolved);
    return () => applying.unsubscribe();
  }, [applyInitializer, logger, resolved]);

  return opened;
};
