import { map, type Observable } from 'rxjs';
import type { MediaEntity } from '@/shared/records/media';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { Epic } from '@/store/core/epicMiddleware';
import { restartOnRevision } from '@/store/core/operators';
import { whenSliceResets } from '@/store/core/requests';
import type { RootState } from '@/store/core/rootState';
import { createMediasReducer, type MediasState } from './reducer';
import { MediasSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    medias: MediasState;
  }
}

export const mediasAdapter = createEntityAdapter<MediaEntity>({
  selectId: ({ id }) => id,
  sortComparer: false,
});

const initialState: MediasState = mediasAdapter.getInitialState({ loading: false, loaded: false });

export const mediasReducer = createMediasReducer(initialState, mediasAdapter);

export const mediasSelectors = new MediasSelectors((state) => state.medias);

/** Emits each time that the organization's media are dropped: posts that were asked for before would name them. */
export const whenMediasEnd = (state$: Observable<RootState>) =>
  whenSliceResets(state$.pipe(map(mediasSelectors.state)));

/** The epic begins anew each time that the organization's media are dropped. What runs then is forgotten. */
export const restartWithMedias =
  (epic: Epic): Epic =>
  (action$, state$, dependencies) =>
    restartOnRevision(
      epic(action$, state$, dependencies),
      state$.pipe(map(({ medias }) => medias.revision ?? 0)),
    );
