import type { MediaEntity } from '@/shared/records/media';
import { restartWhenReset, whenReset } from '@/store/core/bindEpic';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import { createMediasReducer, type MediasState } from './reducer';
import { MediasSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    medias: MediasState;
  }
}

export const mediasAdapter = createEntityAdapter<MediaEntity>();

const initialState: MediasState = mediasAdapter.getInitialState({ loading: false, loaded: false });

export const mediasReducer = createMediasReducer(initialState, mediasAdapter);

export const mediasSelectors = new MediasSelectors((state) => state.medias);

/** Posts that were asked for before name media that are no longer held. */
export const whenMediasEnd = whenReset(mediasSelectors.state);

export const restartWithMedias = restartWhenReset(mediasSelectors.state);
