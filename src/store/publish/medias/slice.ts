import { map, type Observable } from 'rxjs';
import type { MediaEntity } from '@/shared/records/media';
import { createEntityAdapter } from '@/store/core/entityAdapter';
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

/** Raised when the organization's media are dropped: posts asked for before would name media that are gone. */
export const mediasRevision$ = (state$: Observable<RootState>) =>
  state$.pipe(map(({ medias }) => medias.revision ?? 0));

export const whenMediasEnd = (state$: Observable<RootState>) =>
  whenSliceResets(state$.pipe(map(mediasSelectors.state)));
