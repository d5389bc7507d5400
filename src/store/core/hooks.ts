import { useCallback, useContext } from 'react';
import { useDispatch, useSelector, useStore } from 'react-redux';
import type { Dispatch, Store } from 'redux';
import { filter, map, Observable, startWith, take } from 'rxjs';
import { invalidationsOf } from '../publish/medias/mediasUtils';
import { ActionsContext } from './ActionsProvider';
import type { EntityId, StoreAction } from './actions';
import type { RootState } from './rootReducer';

export const useAppDispatch = useDispatch.withTypes<Dispatch<StoreAction>>();
export const useAppSelector = useSelector.withTypes<RootState>();
/** For reading the current state in callbacks. */
export const useAppStore = useStore.withTypes<Store<RootState, StoreAction>>();

/** Every action from now on, each before any epic receives it. */
export const useActions = () => useContext(ActionsContext);

export interface MediaSession {
  /** Whether the media that the session began with are still the ones the store keeps. */
  isCurrent: () => boolean;
  /** Emits once, as soon as the session is no longer current. */
  ended$: Observable<void>;
}

const storeChanges = (store: Pick<Store, 'subscribe'>) =>
  new Observable<void>((subscriber) => store.subscribe(() => subscriber.next()));

/** Makes sessions for work on media that must not end up with a record that was replaced meanwhile. */
export const useMediaSession = () => {
  const store = useAppStore();
  const revision = useAppSelector(({ medias }) => medias.revision ?? 0);
  const itemInvalidations = useAppSelector(({ medias }) => medias.itemInvalidations);

  return useCallback(
    (ids: EntityId | EntityId[] = []): MediaSession => {
      const started = [ids].flat().map((id) => ({ id, count: invalidationsOf(itemInvalidations, id) }));
      const isCurrent = () => {
        const { medias } = store.getState();
        return (
          (medias.revision ?? 0) === revision &&
          started.every(({ id, count }) => invalidationsOf(medias.itemInvalidations, id) === count)
        );
      };
      const ended$ = storeChanges(store).pipe(
        startWith(undefined),
        filter(() => !isCurrent()),
        take(1),
        map(() => undefined),
      );
      return { isCurrent, ended$ };
    },
    [itemInvalidations, revision, store],
  );
};
