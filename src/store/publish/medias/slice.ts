import type { MediaEntity } from '@/shared/records/media';
import { createEntityAdapter } from '@/store/core/entityAdapter';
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
