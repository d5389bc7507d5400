import { useCallback, useEffect } from 'react';
import { catchError, defer, EMPTY, switchMap, tap } from 'rxjs';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { SpaceApiService } from '@/api/spaceServices';
import { answerWithin } from '@/platform/absence/patience';
import { presence } from '@/platform/absence/presence';
import { useAppDispatch, useAppStore } from '@/store/core/hooks';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { spacesSelectors } from '@/store/workspace/spaces/slice';

const LONGEST_SPACES_WAIT_MS = 10_000;

/**
 * Nothing tells the app that somebody has let the member into another space: it looks on each return, and whenever the
 * function that it gives is called. A space that the member has lost is noticed where they are refused something.
 */
export const useSpacesRefresh = (isLoaded: boolean) => {
  const dispatch = useAppDispatch();
  const store = useAppStore();
  const spaceApi = useApiService(SpaceApiService);
  const read = useCallback(
    () =>
      defer(() => spaceApi.getSpaces()).pipe(
        answerWithin(LONGEST_SPACES_WAIT_MS),
        tap((spaces) => {
          const known = spacesSelectors.ids(store.getState());
          if (spaces.some(({ id }) => !known.includes(id))) dispatch(spacesActions.setAll(spaces));
        }),
      ),
    [dispatch, spaceApi, store],
  );
  useEffect(() => {
    if (!isLoaded) return;
    const reading = presence.returned$
      .pipe(switchMap(() => read().pipe(catchError(() => EMPTY))))
      .subscribe();
    return () => reading.unsubscribe();
  }, [isLoaded, read]);
  return read;
};
